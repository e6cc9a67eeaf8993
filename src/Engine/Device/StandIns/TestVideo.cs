using System.Globalization;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Device.StandIns;

/// <summary>
/// Plays the template "parts/TestVideo" for a few seconds in place of an advert. The player can close it early; developers can jump to
/// its end.
/// </summary>
public sealed class TestVideo : IRewardedVideo
{
    const float Seconds = 5;

    // Over everything that the game shows.
    const int SortOrder = 30000;

    const string LastWatchedKey = "TestVideo.LastWatched";

    SceneObject? screen;
    bool isPaused;

    /// <summary>From the end of a watched video until the next one is ready.</summary>
    public TimeSpan Pause { get; set; } = TimeSpan.FromMinutes(3);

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

    /// <summary>A new start of the game does not end the pause.</summary>
    public void Start(string appKey)
    {
        if (!long.TryParse(Platform.Store.Read(LastWatchedKey), CultureInfo.InvariantCulture, out var watched))
            return;
        var since = Platform.Clock.Now.ToUnixTimeSeconds() - watched;
        if (since >= 0)
            Rest(Pause.TotalSeconds - since);
    }

    public void SetOption(string name, string value) => Log.Info($"Video option {name}={value}");

    public void Show()
    {
        if (!IsReady || screen != null)
            return;
        Begin();
        Platform.Loop.Post(() => Opened?.Invoke());
    }

    /// <summary>What nobody could see begins anew.</summary>
    public void SetPaused(bool isPaused)
    {
        if (this.isPaused == isPaused)
            return;
        this.isPaused = isPaused;
        if (isPaused || screen == null)
            return;
        screen.Destroy();
        Begin();
    }

    void Begin()
    {
        screen = Platform.Templates.Create("parts/TestVideo");
        screen.IsKept = true;
        screen.GetOrAdd<Canvas>().SortOrder = SortOrder;
        foreach (var button in screen.GetAllBelow<Button>(alsoInactive: true))
        {
            var isSkip = button.Object.Name == "toTheEnd";
            button.Clicked += () => End(isRewarded: isSkip);
#if !DEBUG
            button.Object.ActiveSelf = !isSkip;
#endif
        }
        screen.ActiveSelf = true;
        PlayToTheEnd(screen);
    }

    /// <summary>What the buttons do; a test may call it.</summary>
    public void End(bool isRewarded)
    {
        if (screen == null)
            return;
        screen.Destroy();
        screen = null;
        if (isRewarded)
        {
            Platform.Store.Write(LastWatchedKey, Platform.Clock.Now.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
            Platform.Store.Flush();
            Rest(Pause.TotalSeconds);
            Rewarded?.Invoke();
        }
        Closed?.Invoke();
    }

    async void PlayToTheEnd(SceneObject shown)
    {
        await Platform.Loop.Delay(Seconds, Platform.Clock.RealTime);
        if (screen == shown && !isPaused)
            End(isRewarded: true);
    }

    async void Rest(double seconds)
    {
        if (seconds <= 0)
            return;
        IsReady = false;
        await Platform.Loop.Delay(seconds, Platform.Clock.RealTime);
        IsReady = true;
    }
}
