/*
 * Fills one row of the help list with a topic's icon and title, and hands its click to the given
 * action.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A line in the help window's list of pages.</summary>
sealed class HelpTopicRow : Component
{
    readonly SerialDisposable _click = new();
    UIButton _button = null!;
    SceneObject _selection = null!;
    Icon _icon = null!;
    Text _title = null!;

    public void Show(HelpTopic topic, bool isSelected, Action select)
    {
        _button.Object.Name = topic.Id;
        _icon.Name = topic.Icon;
        _title.Term = topic.TitleTerm;
        _selection.ActiveSelf = isSelected;
        // A row can be filled again: the assignment disposes the former subscription, so a click
        // runs the latest action alone.
        _click.Disposable = _button.WhenClicked(select);
    }

    protected override void OnDestroy() => _click.Dispose();
}
