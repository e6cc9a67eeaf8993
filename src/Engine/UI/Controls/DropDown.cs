/*
 * Shows the chosen text on a button and, on Submit, builds a temporary list of toggles under the
 * canvas root. Open makes that tree afresh from the options and Close destroys it, be it after a
 * choice, a press beside the list or the control being disabled. A new number goes through Set,
 * which clamps it, rewrites the text and decides whether ValueChanged is raised.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Shows one of several choices, and all of them in a list when it is pressed.</summary>
public class DropDown : Button
{
    const float RowHeight = 68;
    const int MostRows = 7, ListOrder = 30000;

    readonly List<string> options = [];
    SceneObject? list;
    int value;

    public event Action<int>? ValueChanged;

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            // The choices are copied, so later changes to the given list do not show. The number
            // stays as it is; ShowValue leaves the text empty if it now lies past the end.
            options.Clear();
            options.AddRange(value);
            ShowValue();
        }
    }

    /// <summary>Number of the chosen one.</summary>
    public int Value { get => value; set => Set(value, true); }

    public bool IsOpen => list.Alive();

    public void SetWithoutNotice(int newValue) => Set(newValue, false);

    void Set(int newValue, bool tells)
    {
        // With 3 choices a 7 becomes 2 and a -1 becomes 0. The inner Max keeps the upper bound at
        // 0 when there are none, as Clamp throws if it is below the lower one.
        newValue = Math.Clamp(newValue, 0, Math.Max(0, options.Count - 1));
        if (value == newValue)
            return;
        value = newValue;
        ShowValue();
        if (tells)
            ValueChanged?.Invoke(value);
    }

    void ShowValue() => Text = value < options.Count ? options[value] : "";

    public override void Submit()
    {
        if (!IsInteractable)
            return;
        base.Submit();
        if (IsOpen)
            Close();
        else
            Open();
    }

    protected internal override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    public void Close()
    {
        list?.DestroyNow();
        list = null;
    }

    public void Open()
    {
        if (RectTransform.Canvas is not { } canvas || options.Count == 0)
            return;

        Platform.Ui.Focus.DropDown = this;
        // Covers the screen, so that a press beside the list closes it.
        list = new SceneObject("list", canvas.Root.Transform, transform: new RectTransform());
        ((RectTransform)list.Transform).Fill();
        var top = list.Add<Canvas>();
        (top.OverrideSorting, top.SortOrder) = (true, ListOrder);
        var cover = list.Add<Button>();
        cover.Style = "bare";
        cover.Clicked += Close;

        var panel = new SceneObject("panel", list.Transform, transform: new RectTransform()).Add<Panel>();
        panel.RectTransform.IgnoresLayout = true;
        var own = RectTransform.RectIn(list.Transform);
        var screen = ((RectTransform)list.Transform).Rect;
        // Three choices give 3 * 68 + 16 = 220; ten stop at 7 * 68 + 16 = 492 and scroll. The 16
        // is the view's inset of 8 above and below.
        var height = Math.Min(options.Count, MostRows) * RowHeight + 16;
        // Y grows upwards: the list goes above the button when, with its gap of 8, it would reach
        // below the screen's lower edge.
        var opensUp = own.MinY - height - 8 < screen.MinY;
        panel.RectTransform.Size = new(MathF.Max(own.Width, 260), height);
        panel.RectTransform.AnchoredPosition = new(own.Centre.X, opensUp ? own.MaxY + 8 + height / 2 : own.MinY - 8 - height / 2);

        var view = new SceneObject("view", panel.Transform, transform: new RectTransform());
        ((RectTransform)view.Transform).Fill(8, 8, 8, 8);
        view.Add<RectMask>();
        var scroll = view.Add<ScrollRect>();
        var column = new SceneObject("options", view.Transform, transform: new RectTransform()).Add<Column>();
        (((RectTransform)column.Transform).Left, ((RectTransform)column.Transform).Right, ((RectTransform)column.Transform).Top) = (0, 0, 0);
        for (var i = 0; i < options.Count; i++)
            AddOption(column, i);
        scroll.Content = (RectTransform)column.Transform;
    }

    void AddOption(Column column, int number)
    {
        var option = new SceneObject(options[number], column.Transform, transform: new RectTransform()).Add<Toggle>();
        option.Style = "cell";
        option.RectTransform.Height = RowHeight;
        option.Text = options[number];
        // Set before the handler is attached, so that marking the chosen row does not run it and
        // close the list.
        option.Value = number == value;
        option.ValueChanged += _ =>
        {
            Value = number;
            Close();
        };
    }
}
