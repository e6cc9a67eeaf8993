/*
 * Shows avatar elements as cells and remembers which of them is selected. SetData builds the
 * presentations and then clicks the worn one itself, so the first selection takes the same path
 * through _OnCellClick to OnSelect as one by the player.
 */
using Drayline.Profiles;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>All avatar elements of one kind, those that the player owns first.</summary>
public sealed class AvatarElementScrollView : AbstractScrollView<AvatarElementClickableScrollViewCell, AvatarElementPresentation>
{
    AvatarElementPresentation? _selectedPresentation;

    public Action<Avatar>? OnSelect { get; private set; }

    public void SetData(
        IEnumerable<(string Id, Avatar Avatar)> entries, Func<Avatar, bool> isAvailable, Func<Avatar, bool> isSelected,
        Action<Avatar> onSelect)
    {
        _selectedPresentation = null;
        // True sorts above false, and the sort is stable: A locked, B owned, C owned becomes B, C,
        // A.
        var presentations = new ReactiveList<AvatarElementPresentation>(entries
            .Select(entry => new AvatarElementPresentation(entry.Id, entry.Avatar, isAvailable(entry.Avatar), isSelected(entry.Avatar)))
            .OrderByDescending(static entry => entry.IsAvailable));
        ResetData(presentations);
        // Must be set before the click below, or the caller would not hear of the worn element.
        OnSelect = onSelect;
        if (presentations.FirstOrDefault(static entry => entry.IsSelected.Value) is { } worn)
            _OnCellClick(worn);
        ScrollRect.VerticalNormalizedPosition = 1;
    }

    protected override void _OnCellClick(AvatarElementPresentation entry)
    {
        if (entry == _selectedPresentation)
            return;
        _selectedPresentation?.IsSelected.Value = false;
        _selectedPresentation = entry;
        entry.IsSelected.Value = true;
        OnSelect?.Invoke(entry.Avatar);
    }
}
