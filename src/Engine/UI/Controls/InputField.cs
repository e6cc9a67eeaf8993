/*
 * Edits one line of text with a caret, a hint and an optional mask. Submit takes the focus; Edit
 * then turns typed letters and keys into calls of Insert and Write, and Write is where text and
 * caret change together and ValueChanged is raised. OnWake builds the hint, the text and the caret
 * inside a masked room, so the methods that draw return early until those exist. ShowState puts
 * the value on screen, and ShowCaret blinks the caret and shifts the text under it.
 */
using Velmora.Engine.Input;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>A line of text that the player writes.</summary>
public class InputField : Control, IPointerClick, ILayoutElement
{
    const float Side = 24;
    const float BlinkTime = 0.5f;

    string value = "";
    /// <summary>
    /// Place between letters, from 0 before the first to value.Length after the last; Write keeps
    /// it in that range.
    /// </summary>
    int caret;
    Text? text, hint;
    Image? mark;
    string hintTerm = "", hintText = "";

    public event Action<string>? ValueChanged;

    /// <summary>Return was pressed.</summary>
    public event Action<string>? Submitted;
    public event Action<string>? EditEnded;

    /// <summary>0: any number of letters.</summary>
    public int MaxLength { get; set; }

    /// <summary>Decides about each letter that is typed or pasted.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Turns every letter into a capital one.</summary>
    public bool Capitals { get; set; }

    /// <summary>Shows a star for each letter.</summary>
    public bool IsMasked { get; set; }

    public bool IsEditing => HasFocus && IsInteractable;

    public string Text
    {
        get => value;
        // Null counts as empty, and the caret goes to the end.
        set => Write(value ?? "", (value ?? "").Length, true);
    }

    /// <summary>Shown while nothing is written.</summary>
    public string Hint
    {
        get => hintText;
        set
        {
            hintText = value;
            if (hint != null)
                hint.Text = value;
        }
    }

    public string HintTerm
    {
        get => hintTerm;
        set
        {
            hintTerm = value;
            if (hint != null)
                hint.Term = value;
        }
    }

    protected override bool SinksWhenPressed => false;

    public void SetWithoutNotice(string newValue) => Write(newValue, newValue.Length, false);

    void Write(string newValue, int newCaret, bool tells)
    {
        // Cut before the caret is clamped, so that the caret cannot point behind the shortened
        // text.
        if (MaxLength > 0 && newValue.Length > MaxLength)
            newValue = newValue[..MaxLength];
        caret = Math.Clamp(newCaret, 0, newValue.Length);
        var isNew = newValue != value;
        value = newValue;
        // Runs even when the text is the same, since the caret alone may have moved.
        Refresh();
        if (isNew && tells)
            ValueChanged?.Invoke(value);
    }

    /// <summary>
    /// The steps build on each other: each reads the value and caret that the one before left, so a
    /// letter and a Backspace in the same call add the letter and then remove it.
    /// </summary>
    internal void Edit(IInput input)
    {
        var typed = input.TypedText;
        if (typed.Length > 0)
            Insert(typed);
        if (input.WasTyped(Key.Backspace) && caret > 0)
            Write(value.Remove(caret - 1, 1), caret - 1, true);
        if (input.WasTyped(Key.Delete) && caret < value.Length)
            Write(value.Remove(caret, 1), caret, true);
        // Left at the start gives -1 and Right at the end gives Length + 1; Write clamps both, so
        // the caret stays put.
        var moved = input.WasTyped(Key.Left) ? caret - 1 : input.WasTyped(Key.Right) ? caret + 1
            : input.WasPressed(Key.Home) ? 0 : input.WasPressed(Key.End) ? value.Length : caret;
        if (moved != caret)
            Write(value, moved, false);
        if (input.WasPressed(Key.Return))
        {
            // The focus is given up before Submitted is raised, so a handler that focuses
            // something else is not overruled.
            Platform.Ui.Focus.Current = null;
            Submitted?.Invoke(value);
        }
        else if (input.WasPressed(Key.Escape) || input.WasPressed(Key.Tab))
            Platform.Ui.Focus.Current = null;
        ShowCaret();
    }

    public void Insert(string typed)
    {
        // Letters become capitals before Accepts sees them, so a filter used with Capitals has to
        // allow the capital forms. Without a filter the comparison of null with false lets the
        // letter through.
        var letters = typed.Where(letter => !char.IsControl(letter)).Select(letter => Capitals ? char.ToUpperInvariant(letter) : letter)
            .Where(letter => Accepts?.Invoke(letter) != false).ToArray();
        // Only the new letters are cut, not the text behind the caret, as Write would do. With
        // MaxLength 8 and 6 letters written, a pasted "ABCD" adds "AB".
        if (MaxLength > 0)
            letters = letters[..Math.Min(letters.Length, Math.Max(0, MaxLength - value.Length))];
        if (letters.Length > 0)
            Write(value.Insert(caret, new string(letters)), caret + letters.Length, true);
    }

    public void OnPointerClick(PointerData pointer) => Submit();

    /// <summary>Begins to edit.</summary>
    public override void Submit()
    {
        if (IsInteractable)
            Platform.Ui.Focus.Current = this;
    }

    protected override void OnFocusChanged()
    {
        if (!HasFocus)
            EditEnded?.Invoke(value);
    }

    protected internal override void OnWake()
    {
        var surface = Object.Get<Image>() ?? Object.Add<Image>();
        surface.Sprite = Platform.Ui.FindSprite("ui/toggle_off");
        var room = new SceneObject("room", Transform, transform: new RectTransform());
        room.Add<RectMask>();
        ((RectTransform)room.Transform).Fill(Side, 0, Side, 0);
        hint = Line(room, "hint");
        hint.Colour = Colour.Parse("chrome300").WithAlpha(0.6f);
        // Hints given before waking were only kept in the fields, so they are written to the new
        // line here.
        hint.Text = hintText;
        if (hintTerm.Length > 0)
            hint.Term = hintTerm;
        text = Line(room, "text");
        text.IsPlain = true;
        mark = new SceneObject("caret", room.Transform, active: false, transform: new RectTransform()).Add<Image>();
        mark.Colour = Colour.Parse("headlight");
        (mark.RectTransform.AnchorMin, mark.RectTransform.AnchorMax) = (new(0, 0.5f), new(0, 0.5f));
        mark.RectTransform.SizeDelta = new(3, 40);
    }

    static Text Line(SceneObject room, string name)
    {
        var line = new SceneObject(name, room.Transform, transform: new RectTransform()).Add<Text>();
        (line.Wraps, line.CatchesPointer, line.Size) = (false, false, 34);
        line.RectTransform.Left = 0;
        return line;
    }

    protected internal override void OnUpdate()
    {
        if (HasFocus)
            ShowCaret();
    }

    void ShowCaret()
    {
        if (mark == null || text == null)
            return;
        // Visible for the first half of each second; without a clock the time counts as 0 and the
        // caret shows steadily.
        mark.Object.ActiveSelf = IsEditing && (Platform.ClockOrNone?.UnscaledTime ?? 0) % (BlinkTime * 2) < BlinkTime;
        if (!IsEditing)
            return;

        // A long text moves so that the place of writing stays in sight.
        var at = text.Measure().X <= 0 ? 0 : text.LetterPlace(caret).X - text.RectTransform.Rect.MinX;
        // In a field 420 wide this is 420 - 48 - 4 = 368. A caret at 500 shifts the text by -132
        // and is drawn at 370; one at 100 leaves the text at 0.
        var room = RectTransform.Width - Side * 2 - 4;
        text.RectTransform.Left = MathF.Min(0, room - at);
        mark.RectTransform.AnchoredPosition = new(at + text.RectTransform.Left + 2, 0);
    }

    protected override void ShowState()
    {
        if (text == null || hint == null)
            return;
        // One star for each letter keeps the caret's index valid for the masked text too.
        text.Text = IsMasked ? new string('*', value.Length) : value;
        hint.Object.ActiveSelf = value.Length == 0;
        Object.Get<Image>()!.Sprite = Platform.Ui.FindSprite(IsLit || HasFocus ? "ui/cell_on" : "ui/toggle_off");
        ShowCaret();
    }

    int ILayoutElement.LayoutPriority => 1;
    void ILayoutElement.CalculateLayoutInput(int axis) { }
    float ILayoutElement.MinSize(int axis) => -1;
    /// <summary>
    /// Fixed, whatever is written: a long text moves inside the field instead of widening it.
    /// </summary>
    float ILayoutElement.PreferredSize(int axis) => axis == 0 ? 420 : 80;
    float ILayoutElement.FlexibleSize(int axis) => -1;
}
