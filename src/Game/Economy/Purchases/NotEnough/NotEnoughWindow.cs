/*
 * Tells the player how much is lacking and offers packs for it. Setting NotEnoughAmount fills the
 * text and decides which store buttons are visible. While the window is active, a successful
 * purchase through a button closes it, as do the close button and the back key.
 */
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Offers the packs that cover what the player lacks, and closes when one of them was taken.</summary>
public abstract class NotEnoughWindow<T> : Window where T : UIStoreButton
{
    readonly List<T> _storeButtons = [];
    UIButton _closeButton = null!;
    Localized _missing = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.AboveTopPanel;
    public int MaximumButtons { get; set; } = 3;

    /// <summary>The smallest packs that are enough; the largest when none is.</summary>
    public int NotEnoughAmount
    {
        set
        {
            _missing.SetParameters(Format(value));
            // Relies on _storeButtons running from small to large. With packs of 100, 500 and
            // 1000, a lack of 300 shows 500 and 1000; a lack of 2000 shows only 1000.
            var sold = _storeButtons.FindAll(static pack => pack.Amount > 0);
            var shown = sold.Where(pack => pack.Amount >= value).Take(MaximumButtons).ToList();
            if (shown.Count == 0)
                shown.AddRange(sold.TakeLast(1));
            foreach (var pack in _storeButtons)
                pack.Object.ActiveSelf = shown.Contains(pack);
        }
    }

    protected abstract string Format(int amount);

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_closeButton, Close);
        foreach (var pack in _storeButtons)
            pack.AfterSuccessfulPurchase += Close;
    }

    protected override void OnDeactivate()
    {
        // Must mirror OnActivate, or each reopening would add one more Close to every button.
        foreach (var pack in _storeButtons)
            pack.AfterSuccessfulPurchase -= Close;
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        Close();
        return true;
    }

    void Close() => _manager.Hide(this);
}
