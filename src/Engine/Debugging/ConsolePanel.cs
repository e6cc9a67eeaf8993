/*
 * Draws and works the console's window: a column of categories, the lines of the chosen one beside
 * it, and below these the last answer and the log. Create builds the fixed frame once; Build fills
 * both columns anew after Rebuild has marked them stale. Each line with a value leaves a closure
 * in refreshes, which Refresh runs about twice a second while the panel is shown, after each
 * answer and when an owner reports a change. Input goes the other way: a control hands its text to
 * ConsoleOption.Enter, and Tell shows the answer.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Velmora.Engine.Device;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Debugging;

/// <summary>What the console shows: categories, the options of one of them, the last answer and the last lines of the log.</summary>
sealed class ConsolePanel(DebugConsole console) : Component
{
    // Above the windows of the game and below a test video.
    const int SortOrder = 29000;

    // Values change by themselves; they are read again so often, in seconds.
    const float RefreshTime = 0.5f;

    const float Margin = 20, CategoriesWidth = 470, OptionsLeft = 510, OptionsWidth = 740, LineHeight = 52, TextSize = 26;
    const float AnswerHeight = 70, LogHeight = 116;
    const int LogLines = 4, LongestLogLine = 160;

    /// <summary>
    /// One closure for each value on show. They hold controls in the lines column, so Build empties
    /// both together.
    /// </summary>
    readonly List<Action> refreshes = [];
    readonly ConcurrentQueue<string> logLines = [];
    Column categories = null!, lines = null!;
    Text answer = null!, log = null!;
    /// <summary>
    /// Outlives a rebuild, so that the same category stays open while options come and go.
    /// </summary>
    string shownCategory = "";
    bool isStale;
    float nextRefresh;

    /// <summary>Switched off.</summary>
    public static ConsolePanel Create(DebugConsole console)
    {
        var screen = new SceneObject("DebugConsole", active: false, transform: new RectTransform()) { IsKept = true };
        screen.Add<Canvas>().SortOrder = SortOrder;
        var panel = new ConsolePanel(console);
        screen.Add(panel);
        // Comes after Add, because the frame is hung under the panel's own Transform.
        panel.BuildFrame();
        return panel;
    }

    /// <summary>
    /// Gives each control an object of its own with a RectTransform; the casts to RectTransform in
    /// this class rely on that.
    /// </summary>
    public static T Make<T>(string name, Transform parent) where T : Component, new() =>
        new SceneObject(name, parent, transform: new RectTransform()).Add<T>();

    /// <summary>Not at once: the control that asks for it would be destroyed in the middle of its click.</summary>
    public void Rebuild() => isStale = true;

    public void Refresh()
    {
        // DebugConsole passes on property changes while the panel is hidden too; they end here,
        // and OnEnable asks for a full build later.
        if (!IsRunning)
            return;
        // Set before the values are read, so that a getter that throws is tried again after the
        // pause and not in the next frame.
        nextRefresh = Platform.Clock.UnscaledTime + RefreshTime;
        foreach (var refresh in refreshes)
            refresh();
        // Going through a ConcurrentQueue works on a snapshot, so a thread that logs meanwhile
        // does not disturb it.
        log.Text = string.Join('\n', logLines);
    }

    protected internal override void OnEnable()
    {
        Log.Written += Keep;
        Rebuild();
    }

    protected internal override void OnDisable() => Log.Written -= Keep;

    protected internal override void OnUpdate()
    {
        // Build ends with a Refresh of its own, so one of the two is enough in a frame.
        if (isStale)
            Build();
        else if (Platform.Clock.UnscaledTime >= nextRefresh)
            Refresh();
    }

    // Any thread may write to the log.
    void Keep(LogLevel level, string text)
    {
        // Only the queue is touched here, as this may be another thread; the text on the screen is
        // set in Refresh. Without a "[" IndexOf gives -1, and Max keeps the whole line.
        var line = Log.Plain(text).Split('\n')[0];
        // The frame and the time before a logger's name would leave no room for what it says.
        line = line[Math.Max(0, line.IndexOf('['))..];
        logLines.Enqueue((level == LogLevel.Info ? "" : $"{level}: ") + line[..Math.Min(line.Length, LongestLogLine)]);
        while (logLines.Count > LogLines)
            logLines.TryDequeue(out _);
    }

    void BuildFrame()
    {
        var panel = Make<Panel>("panel", Transform);
        var place = panel.RectTransform;
        (place.Left, place.Top, place.Bottom, place.Width) = (16, 16, 16, OptionsLeft + OptionsWidth + Margin);
        categories = MakeList("categories", panel.Transform, Margin, CategoriesWidth, bottom: Margin, gap: 2);
        // Counted from the bottom: the log fills 20 to 136, the answer 136 to 206, and the options
        // begin at 2 * 20 + 116 + 70 = 226, which leaves one margin above the answer.
        lines = MakeList("options", panel.Transform, OptionsLeft, OptionsWidth, bottom: 2 * Margin + LogHeight + AnswerHeight, gap: 8);
        answer = MakeNote("answer", panel.Transform, Margin + LogHeight, AnswerHeight, TextSize);
        answer.Text = "F1 or Esc closes the console.";
        log = MakeNote("log", panel.Transform, Margin, LogHeight, 21);
        (log.Wraps, log.Colour) = (false, Colour.Parse("chrome300"));
    }

    /// <summary>
    /// Sets no vertical size: MakeList adds a Top so that the area stretches, and MakeNote a fixed
    /// Height.
    /// </summary>
    static RectTransform MakeArea(string name, Transform parent, float left, float width, float bottom)
    {
        var place = (RectTransform)Make<RectMask>(name, parent).Transform;
        (place.Left, place.Width, place.Bottom) = (left, width, bottom);
        return place;
    }

    static Column MakeList(string name, Transform parent, float left, float width, float bottom, float gap)
    {
        var area = MakeArea(name, parent, left, width, bottom);
        area.Top = Margin;
        // Unseen, so that the wheel also works between two lines.
        area.Object.Add<Image>().Colour = Colour.Black.WithAlpha(0);
        area.Object.Add<ScrollRect>().Movement = ScrollMovement.Clamped;
        var column = Make<Column>("content", area);
        var place = (RectTransform)column.Transform;
        (column.Gap, place.Top, place.Width) = (gap, 0, width);
        return column;
    }

    static Text MakeNote(string name, Transform parent, float bottom, float height, float size)
    {
        var area = MakeArea(name + " area", parent, OptionsLeft, OptionsWidth, bottom);
        area.Height = height;
        var note = MakeText(name, area);
        (note.Size, note.RectTransform.Left, note.RectTransform.Top, note.RectTransform.Width) = (size, 0, 0, OptionsWidth);
        return note;
    }

    static Text MakeText(string name, Transform parent)
    {
        var text = Make<Text>(name, parent);
        (text.Style, text.Size, text.IsPlain) = ("small", TextSize, true);
        return text;
    }

    static T MakeButton<T>(string name, Transform parent, string style) where T : FacedControl, new()
    {
        var button = Make<T>(name, parent);
        (button.Style, button.Text, button.TextSize, button.RectTransform.Height) = (style, name, TextSize + 4, LineHeight);
        return button;
    }

    void Build()
    {
        // Cleared first, so that a Rebuild asked for during the build still counts for the next
        // frame.
        isStale = false;
        Clear(categories);
        var names = console.Options.Select(static option => option.Category).Distinct().Order(StringComparer.OrdinalIgnoreCase).ToList();
        // The open category may have gone with its last option; then the first name takes its
        // place, or an empty one when there are no options.
        if (!names.Contains(shownCategory))
            shownCategory = names.FirstOrDefault("");
        names.ForEach(AddCategory);

        Clear(lines);
        refreshes.Clear();
        // OrderBy is stable: options with equal Sort stay in the order in which they were added.
        foreach (var option in console.Options.Where(option => option.Category == shownCategory).OrderBy(static option => option.Sort))
            AddLine(option);
        Refresh();
    }

    void AddCategory(string name)
    {
        var tab = MakeButton<Toggle>(name, categories.Transform, "cell");
        (tab.Label.Style, tab.TextSize, tab.RectTransform.Height, tab.Value) = ("small", 23, 41, name == shownCategory);
        // Attached after Value is set above, so that marking the open category cannot ask for
        // another rebuild each time. The new value is ignored: a click on the open category
        // chooses it again, and the rebuild switches its toggle back on.
        tab.ValueChanged += _ =>
        {
            shownCategory = name;
            ((RectTransform)lines.Transform).Top = 0;
            Rebuild();
        };
    }

    void AddLine(ConsoleOption option)
    {
        if (option.Call is not null)
        {
            MakeButton<Button>(option.Name, lines.Transform, "small").Clicked += () => Run(option);
            return;
        }
        var line = Make<Row>("line", lines.Transform);
        line.Gap = 12;
        var label = MakeText("name", line.Transform);
        (label.Text, label.RectTransform.Grow) = (option.Name, 1);
        // The order of the cases matters: a bool that cannot be written is shown as text and not
        // as a switch, and what is left over becomes a text field.
        if (option.Write == null)
            AddValue(option, line.Transform);
        else if (option.Type == typeof(bool))
            AddSwitch(option, line.Transform);
        else if (option.Choices is { } choices)
            AddChoice(option, [.. choices()], line.Transform);
        else
            AddField(option, line.Transform);
    }

    void AddValue(ConsoleOption option, Transform line)
    {
        var value = MakeText(option.Name, line);
        (value.RectTransform.Width, value.Colour) = (OptionsWidth / 2, Colour.Parse("headlight"));
        refreshes.Add(() => value.Text = option.Text);
    }

    void AddSwitch(ConsoleOption option, Transform line)
    {
        var toggle = Make<Toggle>(option.Name, line);
        toggle.ValueChanged += isOn => Tell(option, option.Enter(isOn.ToString()));
        // Set without notice, or reading the value would enter it again. If Enter refuses a click,
        // the Refresh in Tell puts the switch back this way.
        refreshes.Add(() => toggle.SetWithoutNotice(option.Read?.Invoke() is true));
    }

    void AddChoice(ConsoleOption option, string[] names, Transform line)
    {
        var choice = MakeButton<DropDown>(option.Name, line, "small");
        (choice.Options, choice.RectTransform.Width) = (names, 500);
        choice.ValueChanged += index => Tell(option, option.Enter(names[index]));
        // IndexOf gives -1 when the present text is not among the names. These were read once for
        // this build, while Enter asks for the choices again.
        refreshes.Add(() => choice.SetWithoutNotice(Array.IndexOf(names, option.Text)));
    }

    void AddField(ConsoleOption option, Transform line)
    {
        AddStep(option, line, "-", -option.Increment);
        var field = Make<InputField>(option.Name, line);
        (field.RectTransform.Width, field.RectTransform.Height, field.IsMasked) = (260, LineHeight, option.IsSecret);
        AddStep(option, line, "+", option.Increment);

        // Refreshes pass over a field during editing, so its text can be older than the value.
        // Leaving it without typing must therefore not write that text back.
        var isChanged = false;
        field.ValueChanged += _ => isChanged = true;
        field.EditEnded += text =>
        {
            if (isChanged)
                Tell(option, option.Enter(text));
            isChanged = false;
        };
        refreshes.Add(() =>
        {
            if (option.IsSecret)
                field.Hint = option.Text;
            // Otherwise the next refresh would replace a half-typed text.
            if (!field.IsEditing)
                field.SetWithoutNotice(option.IsSecret ? "" : option.Text);
        });
    }

    void AddStep(ConsoleOption option, Transform line, string sign, double step)
    {
        // Increment is 0 unless it is set, so plain texts and numbers get no buttons.
        if (step == 0)
            return;
        // Goes through Enter as text, so the option's range holds here too: at 98 with a step of 5
        // and a maximum of 100, "103" is entered and 100 is written.
        MakeButton<Button>(sign, line, "small square").Clicked += () =>
            Tell(option, option.Enter((Convert.ToDouble(option.Read!(), CultureInfo.InvariantCulture) + step).ToString(CultureInfo.InvariantCulture)));
    }

    // An exception is shown, and then goes the way of every error that nobody catches.
    async void Run(ConsoleOption option)
    {
        // Stays on show until a call that gives a task has ended.
        Tell(option, "...");
        try
        {
            Tell(option, await option.Run());
        }
        catch (Exception error)
        {
            Tell(option, ConsoleAnswer.Failure($"{error.GetType().Name}: {error.Message}"));
            throw;
        }
    }

    void Tell(ConsoleOption option, ConsoleAnswer said)
    {
        (answer.Text, answer.Colour) = ($"{option.Name}: {said.Text}", Colour.Parse(said.IsFailure ? "bad" : "good"));
        // Reads all lines and not just this one, since one option may change the values of others.
        Refresh();
    }

    static void Clear(Column column)
    {
        // DestroyNow has to take the child out of Children at once; with a delayed destruction
        // this loop would not end.
        while (column.Transform.Children.Count > 0)
            column.Transform.Children[^1].Object.DestroyNow();
    }
}
