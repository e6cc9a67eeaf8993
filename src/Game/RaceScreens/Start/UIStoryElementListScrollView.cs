/*
 * Turns a list of levels into races to pick from and keeps track of the selected one. Show builds
 * the presentations, selects the first race not yet won and gives the list to the cells; a click
 * selects another. Both go through the SelectedStoryElementPresentation setter, which moves the
 * mark, stores the level with the player and then raises the event.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The races of a career or a ladder that are still to be won, side by side.</summary>
public sealed class UIStoryElementListScrollView : AbstractScrollView<UIStoryElementClickableScrollViewCell, StoryElementPresentation>
{
    StoryElementPresentation? _selectedStoryElementPresentation;
    ReactiveList<StoryElementPresentation> _storyElementPresentations = [];

    /// <summary>The player may pick another race than the next one.</summary>
    public bool EnableSelection { get; set; }

    public event Action<StoryElementPresentation?>? SelectedStoryElementPresentationChanged;

    public StoryElementPresentation? SelectedStoryElementPresentation
    {
        get => _selectedStoryElementPresentation;
        set
        {
            if (value == _selectedStoryElementPresentation)
                return;
            if (_selectedStoryElementPresentation is { } before)
                before.IsSelected.Value = false;
            _selectedStoryElementPresentation = value;
            if (value is not null)
                value.IsSelected.Value = true;
            Managers.Player.SelectedLevelModel.Value = value?.LevelModel;
            SelectedStoryElementPresentationChanged?.Invoke(value);
        }
    }

    public void Show(List<LevelModel> levels, bool showCompleted)
    {
        // The field is cleared directly, so no event tells of an empty selection in between.
        _selectedStoryElementPresentation = null;
        _storyElementPresentations.Dispose();
        // Numbers are given before the filter: with the first two races won and hidden, the first
        // one shown is still number 3.
        _storyElementPresentations = new(levels.Select(static (level, place) => new StoryElementPresentation(level, place + 1))
            .Where(race => showCompleted || !race.LevelModel.IsCompleted.Value));
        SelectedStoryElementPresentation = _storyElementPresentations.FirstOrDefault(static race => !race.LevelModel.IsCompleted.Value);
        ResetData(_storyElementPresentations);
        // The fifth of ten races gives 4 / 10 = 0.4. An empty list has no selection and so never
        // divides by zero.
        ScrollRect.HorizontalNormalizedPosition = _selectedStoryElementPresentation is { } selected
            ? _storyElementPresentations.IndexOf(selected) / (float)_storyElementPresentations.Count : 0;
    }

    protected override void OnDestroy()
    {
        _storyElementPresentations.Dispose();
        base.OnDestroy();
    }

    protected override void _OnCellClick(StoryElementPresentation data)
    {
        if (EnableSelection)
            SelectedStoryElementPresentation = data;
    }
}
