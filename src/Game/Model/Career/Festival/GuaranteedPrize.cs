using Drayline.Rewards;

namespace Drayline.MVVM.Models.FestivalEvent;

/// <summary>A prize of the festival, which comes after so many more wins.</summary>
public sealed class GuaranteedPrize : IDisposable
{
    readonly IDisposable _subscription;

    /// <param name="correction">The wins that the prizes before have taken.</param>
    public GuaranteedPrize(IReadOnlyList<Collectible> reward, int goal, Observable<int> progress, int correction)
    {
        (Reward, Goal) = (reward, goal);
        _subscription = progress.Subscribe(wins => Progress = Math.Max(0, wins - correction));
    }

    public IReadOnlyList<Collectible> Reward { get; }
    public bool Completed => Progress >= Goal;
    public int Progress { get; private set; }
    public int Goal { get; }

    public void Dispose() => _subscription.Dispose();
}
