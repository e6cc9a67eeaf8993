/*
 * Keeps the home screen's safe button in step with the model while it is enabled. Glow, style,
 * badge and text all follow from one pair of values, so they cannot disagree.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Tells on the home screen how much is in the safe.</summary>
public sealed class UIMainMenuGoldSafeButton : UIButtonWithNotifications
{
    Text _statusText = null!;
    SceneObject _fullSafeGlow = null!;
    IDisposable? _gold;

    protected override void OnEnable()
    {
        base.OnEnable();
        var safe = Managers.Player.SafeModel;
        // Subscribed anew at each enabling, so OnDisable has to dispose it, or subscriptions would
        // pile up.
        _gold = safe.CurrentPoints.CombineLatest(safe.CanBuy, static (gold, isFull) => (gold, isFull)).Subscribe(state =>
        {
            _fullSafeGlow.ActiveSelf = state.isFull;
            Style = state.isFull ? "hot" : "pill";
            NotificationCounter.Count = state.isFull ? 1 : 0;
            _statusText.Text = state.isFull ? Translation.Text("Windows/OpenSafeWindow/FullLabel") : TextMeshStyles.GoldStyle(state.gold);
        });
    }

    protected override void OnDisable()
    {
        _gold?.Dispose();
        base.OnDisable();
    }
}
