using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The titles of the letters, of which one is selected.</summary>
public sealed class UILettersPreviewScrollView : AbstractScrollView<UILettersPreviewScrollViewCell, ILetter>, ISteppedList
{
    ILetter? _selected;

    public Action<ILetter>? OnLetterSelect { get; set; }

    /// <summary>The control to which Return on the open letter leads.</summary>
    public Func<Control?>? GoesOnTo { get; set; }

    /// <param name="wanted">Without it the selected letter stays so while it is there; else the first is taken.</param>
    public void Show(IEnumerable<ILetter> letters, ILetter? wanted)
    {
        ReactiveList<ILetter> shown = [.. letters];
        ResetData(shown);

        // Before its first layout the list does not know how much of it is in sight.
        LayoutQueue.Force((RectTransform)Object.GetAbove<Window>()!.Transform);
        if (shown.Count == 0)
            return;
        Select(shown.FirstOrDefault(letter => letter == (wanted ?? _selected)) ?? shown[0]);
        // Who comes by the keys would else press the letter's title, which is open already.
        Platform.Ui.Focus.BeginAt(Platform.Ui.Focus.Current);
    }

    public void Deselect() => _selected = null;

    public bool Step(int by)
    {
        var to = DataCollection!.IndexOf(_selected!) + by;
        if (by == 0 || to < 0 || to >= CellList.Count)
            return false;
        CellList[to].InvokeOnClick();
        return true;
    }

    protected override void OnWake() => ClickEvent += letter =>
    {
        var isOpen = letter == _selected;
        Select(letter);
        if (isOpen && Platform.Ui.Focus.IsShown && GoesOnTo?.Invoke() is { } next)
            Platform.Ui.Focus.Current = next;
    };

    void Select(ILetter letter)
    {
        foreach (var cell in CellList)
            cell.IsSelected = cell.Data == letter;
        var chosen = CellList[DataCollection!.IndexOf(letter)];
        ScrollRect.Show((RectTransform)chosen.Transform);

        // The arrow keys go on from the selected cell.
        Platform.Ui.Focus.Current = chosen.Get<CellButton>();
        if (letter == _selected)
            return;
        _selected = letter;
        OnLetterSelect?.Invoke(letter);
    }
}
