namespace Velmora.Services;

public interface IGameTimeService : IService
{
    /// <summary>Game time since the start: it follows the time scale and stands while the game is paused.</summary>
    TimeSpan SessionTime { get; }
}

public sealed class GameTimeService : IGameTimeService
{
    public TimeSpan SessionTime => TimeSpan.FromSeconds(Platform.Clock.Time);

    public void Initialize() { }
    public void Dispose() { }
}
