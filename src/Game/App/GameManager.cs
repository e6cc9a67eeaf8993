using System.Numerics;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.States;
using Velmora.Services;

namespace Drayline.Core;

/// <summary>Through this, services hear that the player leaves, comes back or ends the game.</summary>
public interface IApplicationHandler
{
    event Action? ApplicationPaused;
    event Action? ApplicationResumed;
    event Action? ApplicationQuited;
}

/// <summary>The root of the launcher scene, and the one object that lives as long as the program.</summary>
public sealed class GameManager : Singleton<GameManager>, IApplicationHandler
{
    /// <summary>How the links begin that open the game.</summary>
    public const string LinkScheme = "vok://";

    // The scene never gets more pixels than a screen of this size has, nor more than so many an inch.
    const int _targetWidth = 1920, _targetHeight = 1080;
    const float _maxDPI = 250;

    static readonly PerHost<Dictionary<string, Action>> _deepLinkWords = new(static () => []);

    /// <summary>Seconds without a touch after which a phone draws every second frame again.</summary>
    const double IdleSeconds = 3;

    readonly ILogger _logger = LoggingService.GetLogger<GameManager>();
    readonly CompositeDisposable _subscriptions = [];
    readonly Value<float> _screenDpi = new(Platform.Device.Dpi);
    IDisposable? _frameInterval;
    float _screenRatio = 1, _dpiScale = 1;

    /// <summary>The player is elsewhere: the window is minimised or has lost the focus.</summary>
    public static Value<bool> IsPaused { get; private set; } = new(false);

    /// <summary>
    /// What a word in a link does, before the game starts anew: a feature that can be called by a link enters itself here.
    /// </summary>
    public static Dictionary<string, Action> DeepLinkWords => _deepLinkWords.Value;

    public StateMachine MainStateMachine { get; set; } = null!;
    public GamePerformanceManager GamePerformanceManager { get; } = new(Platform.PerformanceTuner);
    public bool IsQuitting { get; private set; }

    /// <summary>Pixels an inch of the scene; the interface always has those of the window. Nothing in the game uses it today.</summary>
    public ReadOnlyReactiveProperty<float> ScreenDpi => _screenDpi;

    public event Action? ApplicationPaused;
    public event Action? ApplicationResumed;
    public event Action? ApplicationQuited;

    /// <summary>
    /// Where the player presses, holds and releases: x pixels to the left of the middle, y pixels below the upper edge.
    /// </summary>
    public Observable<ScreenPoint> ClickStream { get; private set; } = Observable.Empty<ScreenPoint>();
    public Observable<ScreenPoint> ReleaseStream { get; private set; } = Observable.Empty<ScreenPoint>();
    public Observable<ScreenPoint> HoldStream { get; private set; } = Observable.Empty<ScreenPoint>();

    /// <summary>The back key.</summary>
    public Observable<ScreenPoint> CancelStream { get; private set; } = Observable.Empty<ScreenPoint>();

    protected override void OnWake()
    {
        base.OnWake();
        IsPaused = new(false);

        var clock = Platform.Clock;
        clock.TimeScale = 1;
        clock.PhysicsStep = ProjectConstants.FixedDeltaTime;
        clock.VerticalSync = true;
        clock.TargetFrameRate = 60;
        clock.DrawInterval = 2;

        var application = Platform.Application;
        application.ShowsActivity = true;
        application.Paused += OnApplicationPause;
        application.FocusChanged += OnApplicationFocus;
        application.OpenedByLink += _OnDeepLinkActivated;
        application.Quitting += OnApplicationQuit;
        application.LowMemory += OnLowMemory;
    }

    /// <summary>
    /// The start routine. It ends with every service running and the state machine in its first state; a failure reaches the
    /// caller, who tells the player.
    /// </summary>
    public void StartGame()
    {
        var application = Platform.Application;
        _logger.LogForced("Version: " + application.Version);
        var lastVersion = Platform.Store.Read("AppVersion");
        if (lastVersion == null)
            _logger.LogForced("No preferences were found: the game starts with the usual settings.");
        if (lastVersion != application.Version)
        {
            Platform.Store.Write("AppVersion", application.Version);
            Platform.Store.Flush();
        }

        Languages.LoadShipped();
        Languages.Restore();
        SocialPages.Load();
        ServiceContainer.Default = new ServiceContainer();
        LoggingService.IsEnabled = Debug.IsLogsEnabled;

        // The launch state looks for the window manager among the active objects.
        _logger.Log("Enabling nested managers");
        foreach (var child in Transform.Children.ToArray())
            child.Object.ActiveSelf = true;

        InitPointerStreams();
        MainStateMachine.Start();
        if (LaunchState.Failure is { } failure)
            throw new StartFailedException(failure);
        // Without these two the game could not even tell of a failure.
        Managers.Windows.GetWindow<LoadingWindow>();
        Managers.Windows.GetWindow<MessageBoxWindow>();
        FollowSettings();

        if (application.StartLink.Length > 0)
            _OnDeepLinkActivated(application.StartLink);
        EndStart().RunLogged();
    }

    void FollowSettings()
    {
        var quality = Managers.QualityManager;
        quality.DynamicTargetFPS.Subscribe(SetDynamicFrameInterval).AddTo(_subscriptions);
        quality.QualitySettingsGroupInfoName.Subscribe(GamePerformanceManager.SetFidelityParams).AddTo(_subscriptions);
        InitRenderScale();
        quality.RenderScale.Subscribe(_OnRenderScaleChanged).AddTo(_subscriptions);
        Platform.Device.Resized += OnResized;
        var preferences = PlayerPreferencesSingleton.Instance;
        preferences.SoundLevel.Merge(preferences.MusicLevel)
            .Subscribe(_ => Platform.Audio.Mixer.SetShares(preferences.SoundLevel.Value, preferences.MusicLevel.Value))
            .AddTo(_subscriptions);
    }

    void InitRenderScale()
    {
        MeasureScreen();
        _logger.Log("ScreenWidth   {0}", Platform.Device.ScreenSize.X);
        _logger.Log("ScreenHeight  {0}", Platform.Device.ScreenSize.Y);
        _logger.Log("DpiScale      {0}", _dpiScale);
        _logger.Log("ScreenRatio   {0}", _screenRatio);
        _logger.Log("MaxScale      {0}", _dpiScale / _screenRatio);
    }

    void OnResized()
    {
        MeasureScreen();
        _OnRenderScaleChanged(Managers.QualityManager.RenderScale.Value);
    }

    void MeasureScreen()
    {
        var screen = Platform.Device.ScreenSize;
        _dpiScale = Math.Clamp(_maxDPI / Platform.Device.Dpi, 0, 1);
        _screenRatio = MathF.Sqrt(_targetWidth * _targetHeight / MathF.Max(1, screen.X * screen.Y));
    }

    void _OnRenderScaleChanged(float renderScale)
    {
        var scale = Platform.Graphics.Settings.Scale = MathF.Min(_dpiScale, _screenRatio * renderScale);
        _screenDpi.Value = scale * Platform.Device.Dpi;
    }

    async Task EndStart()
    {
        await Platform.Loop.NextFrame(token: DestroyToken);
        Platform.Application.ShowsActivity = false;
        _RaiseApplicationResumed();
    }

    protected override void OnUpdate() => MainStateMachine.Update();

    /// <summary>Asks the state machine to end the game; the second time nothing happens.</summary>
    public void QuitGame()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        _logger.Log("Quit game");
        MainEventsHelper.QuitGame();
    }

    /// <summary>
    /// Phones draw every second frame while nobody touches the screen, outside races and loading screens. A desktop draws each
    /// frame whatever the interval says.
    /// </summary>
    public void SetDynamicFrameInterval(bool isOn)
    {
        _frameInterval?.Dispose();
        _frameInterval = null;
        Platform.Clock.DrawInterval = 2;
        if (!isOn)
            return;
        var touches = HoldStream.Where(_ => MainStateMachine.Current is not LoadingState and not MainRaceState);
        _frameInterval = Disposable.Combine(
            touches.Subscribe(_ => Platform.Clock.DrawInterval = 1),
            touches.Debounce(TimeSpan.FromSeconds(IdleSeconds), Platform.Clock.RealTime).Subscribe(_ => Platform.Clock.DrawInterval = 2));
    }

    public void OnLowMemory()
    {
        _logger.Log("Application OnLowMemory");
        FreeMemory().RunLogged();

        static async Task FreeMemory()
        {
            GC.Collect();
            await Platform.Resources.ReleaseUnused();
            GC.Collect();
        }
    }

    void InitPointerStreams()
    {
        var input = Platform.Input;
        ClickStream = input.PointerPressed.Select(ScreenPoint.At);
        ReleaseStream = input.PointerReleased.Select(ScreenPoint.At);
        HoldStream = input.PointerHeld.Select(ScreenPoint.At);
        CancelStream = input.Back.Select(static _ => default(ScreenPoint));
    }

    void _OnDeepLinkActivated(string url)
    {
        // Any program or web page can send a link, so none may take the player out of a race.
        if (MainStateMachine is not { IsRunning: true } || MainStateMachine.Current is MainRaceState)
        {
            _logger.LogWarning("A link arrived at a bad moment and was ignored");
            return;
        }
        var words = url.Replace(LinkScheme, "", StringComparison.OrdinalIgnoreCase).Split('?', '&').Select(static word => word.ToLowerInvariant()).ToHashSet();
        foreach (var (word, action) in DeepLinkWords)
            if (words.Contains(word))
            {
                action();
                MainEventsHelper.RestartGame();
            }
    }

    void OnApplicationPause(bool isPaused)
    {
        _logger.Log("Application paused: {0}", isPaused);
        if (isPaused)
            _RaiseApplicationPaused();
        else
            _RaiseApplicationResumed();
    }

    void OnApplicationFocus(bool hasFocus)
    {
        _logger.Log("Application focused: {0}, refreshRate: {1}", hasFocus, Platform.Device.RefreshRate);
        if (hasFocus)
            _RaiseApplicationResumed();
        else
            _RaiseApplicationPaused();
    }

    void OnApplicationQuit()
    {
        _logger.Log("Quitting");
        ApplicationQuited?.Invoke();
    }

    void _RaiseApplicationPaused()
    {
        if (IsPaused.Value)
            return;
        IsPaused.Value = true;
        ApplicationPaused?.Invoke();
    }

    void _RaiseApplicationResumed()
    {
        if (!IsPaused.Value)
            return;
        IsPaused.Value = false;
        ApplicationResumed?.Invoke();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _subscriptions.Dispose();
        _frameInterval?.Dispose();
        var application = Platform.Application;
        application.Paused -= OnApplicationPause;
        application.FocusChanged -= OnApplicationFocus;
        application.OpenedByLink -= _OnDeepLinkActivated;
        application.Quitting -= OnApplicationQuit;
        application.LowMemory -= OnLowMemory;
        Platform.Device.Resized -= OnResized;
    }
}

/// <summary>A place on the screen as the pointer streams tell it.</summary>
public readonly record struct ScreenPoint(int X, int Y)
{
    public static ScreenPoint At(Vector2 pointer)
    {
        var screen = Platform.Device.ScreenSize;
        return new((int)screen.X / 2 - (int)pointer.X, (int)screen.Y - (int)pointer.Y);
    }
}

/// <summary>Something that the game cannot do without did not start.</summary>
public sealed class StartFailedException(Exception cause) : Exception(
    $"A part of the game did not start. Please try again; if that does not help, install the game anew.\n\n({cause.Message})", cause);
