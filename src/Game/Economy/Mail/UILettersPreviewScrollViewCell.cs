/*
 * Shows one letter in a scrolling list. ResetData refills the same cell for whichever letter it is
 * given, and IsSelected switches the selection mark from outside.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class UILettersPreviewScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<ILetter>
{
    Localized _localizedTitle = null!, _sender = null!;
    SceneObject _selection = null!, _importantMark = null!;

    public override Transform AnimationTarget => Transform;

    public bool IsSelected { set => _selection.ActiveSelf = value; }

    public override void ResetData(ILetter data)
    {
        base.ResetData(data);
        _localizedTitle.Term = data.TitleTerm;
        _importantMark.ActiveSelf = data.IsImportant;
        // A letter without a sender hides the label, so a name left from the cell's former letter
        // is not seen.
        _sender.Object.ActiveSelf = data.Sender() is not null;
        if (data.Sender() is { } sender)
            _sender.Term = Characters.Names[sender];
    }
}
