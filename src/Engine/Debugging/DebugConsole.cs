using System.ComponentModel;
using System.Reflection;
using R3;
using Velmora.Engine.Device;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Component = Velmora.Engine.Scenes.Component;

namespace Velmora.Engine.Debugging;

/// <summary>The console on a canvas above everything else. F1 shows and hides it once it was made.</summary>
public sealed class DebugConsole : IConsole, IDisposable
{
    // Above the windows of the game and below a test video.
    const int SortOrder = 29000;

    // Values change by themselves; they are read again so often, in seconds.
    const double RefreshTime = 0.5;

    readonly List<ConsoleOption> options = [];
    readonly List<Action> refreshes = [];
    readonly CompositeDisposable turns = [];
    readonly FrameRateDisplay frameRate = new();
    SceneObject? screen;
    Column? categories, lines;
    string shownCategory = "";
    bool isStale = true;

    public DebugConsole()
    {
        var input = Platform.Input;
        turns.Add(Platform.Loop.Add(Phase.BeforeUpdate, () =>
        {
            if (input.WasPressed(Key.F1))
                IsShown = !IsShown;
            if (isStale && IsShown)
                Build();
        }));
        turns.Add(Observable.Interval(TimeSpan.FromSeconds(RefreshTime), Platform.Clock.RealTime).Subscribe(_ => Refresh()));
    }

    public bool IsShown
    {
        get => screen is { ActiveSelf: true };
        set
        {
            if (value == IsShown)
                return;
            if (value)
                Build();
            else
                screen!.ActiveSelf = false;
        }
    }

    public bool ShowsFrameRate { get => frameRate.IsShown; set => frameRate.IsShown = value; }

    public void Add(object owner)
    {
        options.AddRange(OptionReader.OptionsOf(owner));
        if (owner is INotifyPropertyChanged changing)
            changing.PropertyChanged += OnPropertyChanged;
        isStale = true;
    }

    public void Remove(object owner)
    {
        options.RemoveAll(option => option.Owner == owner);
        if (owner is INotifyPropertyChanged changing)
            changing.PropertyChanged -= OnPropertyChanged;
        isStale = true;
    }

    public void Add(ConsoleOption option)
    {
        options.Add(option);
        isStale = true;
    }

    public void Remove(ConsoleOption option)
    {
        options.Remove(option);
        isStale = true;
    }

    void OnPropertyChanged(object? sender, PropertyChangedEventArgs change) => Refresh();

    void Refresh()
    {
        if (IsShown)
            foreach (var refresh in refreshes)
                refresh();
    }

    void Build()
    {
        isStale = false;
        if (screen == null)
            BuildFrame();
        Clear(categories!);
        var names = options.Select(static option => option.Category).Distinct().Order(StringComparer.Ordinal).ToList();
        if (!names.Contains(shownCategory))
            shownCategory = names.FirstOrDefault("");
        foreach (var name in names)
        {
            var tab = Make<Toggle>(name, categories!.Transform);
            (tab.Style, tab.Text, tab.TextSize, tab.Value) = ("tab small", name, 24, name == shownCategory);
            tab.ValueChanged += _ =>
            {
                shownCategory = name;
                isStale = true;
            };
        }

        Clear(lines!);
        refreshes.Clear();
        foreach (var option in options.Where(option => option.Category == shownCategory).OrderBy(static option => option.Sort))
            AddLine(option);
        screen!.ActiveSelf = true;
        Refresh();
    }

    void BuildFrame()
    {
        screen = new SceneObject("DebugConsole", active: false, transform: new RectTransform()) { IsKept = true };
        screen.Add<Canvas>().SortOrder = SortOrder;
        var panel = Make<Panel>("panel", screen.Transform);
        var place = panel.RectTransform;
        (place.Left, place.Top, place.Bottom, place.Width) = (32, 32, 32, 1240);
        categories = MakeList("categories", panel.Transform, 24, 380);
        lines = MakeList("options", panel.Transform, 430, 780);
    }

    static Column MakeList(string name, Transform parent, float left, float width)
    {
        var list = new SceneObject(name, parent, transform: new RectTransform());
        list.Add<RectMask>();
        list.Add<ScrollRect>();
        var place = (RectTransform)list.Transform;
        (place.Left, place.Top, place.Bottom, place.Width) = (left, 24, 24, width);
        var column = Make<Column>("content", list.Transform);
        column.Gap = 10;
        ((RectTransform)column.Transform).Top = 0;
        ((RectTransform)column.Transform).Width = width;
        return column;
    }

    void AddLine(ConsoleOption option)
    {
        if (option.Call is { } call)
        {
            var button = Make<Button>(option.Name, lines!.Transform);
            (button.Style, button.Text) = ("small", option.Name);
            button.Clicked += () => Try(option, call);
            return;
        }
        var line = Make<Row>("line", lines!.Transform);
        line.Gap = 16;
        var label = Make<Text>("name", line.Transform);
        (label.Text, label.RectTransform.Grow) = (option.Name, 1);
        if (option.Write == null)
        {
            var value = Make<Text>(option.Name, line.Transform);
            value.IsPlain = true;
            refreshes.Add(() => value.Text = TextOf(option));
        }
        else if (option.Type == typeof(bool))
        {
            var toggle = Make<Toggle>(option.Name, line.Transform);
            toggle.ValueChanged += value => Try(option, () => option.Write(value));
            refreshes.Add(() => toggle.SetWithoutNotice(option.Read?.Invoke() is true));
        }
        else if (option.Type is { IsEnum: true } kind)
        {
            var names = Enum.GetNames(kind);
            var choice = Make<DropDown>(option.Name, line.Transform);
            (choice.Style, choice.Options) = ("small", names);
            choice.ValueChanged += index => Try(option, () => option.Write(Enum.Parse(kind, names[index])));
            refreshes.Add(() => choice.SetWithoutNotice(Array.IndexOf(names, TextOf(option))));
        }
        else
        {
            var field = Make<InputField>(option.Name, line.Transform);
            field.RectTransform.Width = 320;
            field.EditEnded += text => Try(option, () => option.Write(TypeDescriptor.GetConverter(option.Type ?? typeof(string)).ConvertFromInvariantString(text)));
            refreshes.Add(() =>
            {
                if (!field.IsEditing)
                    field.SetWithoutNotice(TextOf(option));
            });
        }
    }

    static string TextOf(ConsoleOption option)
    {
        try
        {
            return Convert.ToString(option.Read?.Invoke(), System.Globalization.CultureInfo.InvariantCulture) ?? "";
        }
        catch (Exception error)
        {
            return (error as TargetInvocationException)?.InnerException?.Message ?? error.Message;
        }
    }

    void Try(ConsoleOption option, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Warn($"Console option {option.Category}/{option.Name}: {(error as TargetInvocationException)?.InnerException?.Message ?? error.Message}");
        }
        Refresh();
    }

    static void Clear(Column column)
    {
        while (column.Transform.Children.Count > 0)
            column.Transform.Children[^1].Object.DestroyNow();
    }

    internal static T Make<T>(string name, Transform parent) where T : Component, new() =>
        new SceneObject(name, parent, transform: new RectTransform()).Add<T>();

    public void Dispose()
    {
        turns.Dispose();
        frameRate.IsShown = false;
        screen?.Destroy();
        screen = null;
    }
}
