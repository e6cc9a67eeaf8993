using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Stands where a phone asks for payment: shows what the player gets, and that no money is taken for it.</summary>
public sealed class PaymentSheetWindow : Window
{
    readonly ConfirmationTask<bool> _answer = new();
    Text _title = null!;
    UICollectibleTruck _truck = null!;
    UIBannerStarterPack _contents = null!;
    UIButton _buttonTake = null!, _buttonCancel = null!;

    /// <summary>Above the cover that a purchase lays over the game.</summary>
    public override WindowPriority Priority { get => WindowPriority.ProgressConflict; set { } }

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowDialog;

    /// <returns>Whether the player takes it.</returns>
    public async Task<bool> Ask(string title, IAPServerData contents)
    {
        _manager.Show(this, Transitions.WindowTransitions.InstantFadeWithoutBlock);
        _title.Text = title;
        _contents.OfferIAPData = contents;
        // A few tiles have room to be larger.
        _contents.Transform.LocalScale = new(contents is { Truck: null, SlotPart.Count: 0 } ? 1.35f : 1);
        _truck.Object.ActiveSelf = contents.Truck is not null;
        if (contents.Truck is { } truck)
            _truck.Show(truck);
        var isTaken = await _answer.StartAsync();
        if (IsShowing)
            _manager.Hide(this, Transitions.WindowTransitions.InstantFadeWithoutBlock);
        return isTaken;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonTake, () => Answer(true));
        OnClick(_buttonCancel, () => Answer(false));
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        Answer(false);
    }

    public override bool OnBackKey()
    {
        Answer(false);
        return true;
    }

    void Answer(bool isTaken)
    {
        if (_answer.IsRunning)
            _answer.Finish(isTaken);
    }
}
