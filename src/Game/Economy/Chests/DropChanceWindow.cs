/*
 * Shows a header, two column captions and an item count in a dialog. ShowMessage both opens the
 * window through the manager and fills in its texts, so a caller needs no separate step to open
 * it. The continue button and the back key end in the same Hide call.
 */
using System.Globalization;
using Drayline.UI.Transitions;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>A table of two columns about what a chest can hold.</summary>
public sealed class DropChanceWindow : Window
{
    Text _header = null!;
    Localized _column1 = null!, _column2 = null!, _countParam = null!;
    UIButton _buttonContinue = null!;

    /// <param name="header">The words themselves; the others are terms.</param>
    /// <param name="greenButtonLabel">Empty for "OK".</param>
    public void ShowMessage(string header, string column1Term, string column2Term, int countItems, string greenButtonLabel = "")
    {
        _manager.Show(this, WindowTransitions.InstantFadeWithoutBlock, WindowPriority.Dialogs);
        _header.Text = header;
        (_column1.Term, _column2.Term) = (column1Term, column2Term);
        // Formatted without the device's culture, so 1200 is handed over as plain "1200".
        _countParam.SetParameter("count", countItems.ToString(CultureInfo.InvariantCulture));
        _buttonContinue.Term = greenButtonLabel.Length > 0 ? greenButtonLabel : "OK";
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonContinue, () => _manager.Hide(this));
    }

    public override bool OnBackKey()
    {
        _manager.Hide(this);
        return true;
    }
}
