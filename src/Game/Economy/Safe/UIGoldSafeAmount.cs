/*
 * Animates the safe's amount: the text grows, counts from the last seen points to the current
 * ones, and shrinks back. OnEnable first puts up the old number, from which UpdateAmount then
 * counts. OnDisable stops the animation and marks the points as seen.
 */
using System.Numerics;
using Drayline.MVVM.Models;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Counts the safe's gold up from what the player saw last.</summary>
public sealed class UIGoldSafeAmount : Component
{
    Text _amountText = null!;
    Tween? _counting;

    /// <summary>Seconds.</summary>
    public float UpDuration { get; set; } = 0.25f;

    public float UpStayDuration { get; set; } = 0.8f;

    static SafeModel Safe => Managers.Player.SafeModel;

    public void UpdateAmount()
    {
        // A sequence still running would fight the new one over the same text, and could leave it
        // at the wrong scale.
        Stop();
        _counting = new Sequence()
            .Append(_amountText.Transform.ScaleTo(1.1f, UpDuration))
            .Append(_amountText.Count(Safe.LastVisiblePoints.Value, Safe.CurrentPoints.CurrentValue, UpStayDuration, Show))
            .Append(_amountText.Transform.ScaleTo(1, UpDuration))
            .Of(this).InRealTime();
    }

    protected override void OnEnable() => Show(Safe.LastVisiblePoints.Value);

    protected override void OnDisable()
    {
        Stop();
        // The game may be ending, with its services gone.
        Velmora.Services.ServiceContainer.Default?.TryResolve<IPlayerModelService>()?.SafeModel.MarkPointsSeen();
    }

    void Stop()
    {
        _counting?.Kill();
        _amountText.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Also called for each step of the count, hence the float; the cast drops the fraction.
    /// </summary>
    void Show(float gold) => _amountText.Text =
        gold >= Safe.MaxPoints.CurrentValue ? Translation.Text("Windows/OpenSafeWindow/FullLabel") : TextMeshStyles.GoldStyle((int)gold);
}
