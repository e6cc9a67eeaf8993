using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Device.StandIns;

/// <summary>A test picture of a few seconds in place of a video. The player can close it early, or jump to its end.</summary>
public sealed class TestVideo : IRewardedVideo
{
    const float Seconds = 5;

    // Over everything that the game shows.
    const int SortOrder = 30000;

    SceneObject? screen;

    public bool IsReady
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ReadyChanged?.Invoke(value);
        }
    } = true;

    public event Action<bool>? ReadyChanged;
    public event Action? Opened;
    public event Action? Rewarded;
    public event Action? Closed;

    public void SetOption(string name, string value) => Log.Info($"Video option {name}={value}");

    public void Show()
    {
        if (!IsReady || screen != null)
            return;
        screen = new SceneObject("TestVideo", active: false, transform: new RectTransform()) { IsKept = true };
        screen.Add<Canvas>().SortOrder = SortOrder;

        var background = Make<Panel>("background", screen.Transform);
        (background.Style, background.RectTransform.Left, background.RectTransform.Right) = ("card", 0, 0);
        (background.RectTransform.Top, background.RectTransform.Bottom) = (0, 0);
        var column = Make<Column>("column", screen.Transform);
        ((RectTransform)column.Transform).Width = 900;
        column.Gap = 32;
        var title = Make<Text>("title", column.Transform);
        (title.Style, title.Text, title.Align) = ("title", "Test video", Align.Centre);
        AddButton("toTheEnd", "To the end", "main", column, () => End(isRewarded: true));
        AddButton("close", "Close", "quiet", column, () => End(isRewarded: false));
        screen.ActiveSelf = true;

        Platform.Loop.Post(() => Opened?.Invoke());
        PlayToTheEnd(screen);
    }

    async void PlayToTheEnd(SceneObject shown)
    {
        await Platform.Loop.Delay(Seconds, Platform.Clock.RealTime);
        if (screen == shown)
            End(isRewarded: true);
    }

    /// <summary>What the buttons do; a test may call it.</summary>
    public void End(bool isRewarded)
    {
        if (screen == null)
            return;
        screen.Destroy();
        screen = null;
        if (isRewarded)
            Rewarded?.Invoke();
        Closed?.Invoke();
    }

    static T Make<T>(string name, Transform parent) where T : Component, new() =>
        new SceneObject(name, parent, transform: new RectTransform()).Add<T>();

    static void AddButton(string name, string text, string style, Column column, Action clicked)
    {
        var button = Make<Button>(name, column.Transform);
        (button.Style, button.Text) = (style, text);
        button.Clicked += clicked;
    }
}
