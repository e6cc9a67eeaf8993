using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Velmora.Engine.Audio;
using Velmora.Engine.Device;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;
using Velmora.Engine.Resources;
using Velmora.Engine.Scenes;
using Velmora.Engine.Scenes.Templates;
using Velmora.Engine.Texts;

namespace Velmora.Engine.Hosts;

/// <summary>What a window and a test have in common: the loop, the services behind <see cref="Platform"/>, the system's notices.</summary>
public abstract class Host : IHost, IApplication, IDevice
{
    const float UsualDpi = 96;

    readonly DataServices services;
    readonly Leftovers leftovers = new();
    string? deviceId;

    protected Host(HostOptions options, Func<DateTimeOffset> now)
    {
        Options = options;
        Loop = new Loop(now);
        World = Platform.World = new SceneWorld();
        Platform.Loop = Loop;
        Platform.Clock = Loop.Clock;
        Platform.Input = Input;
        Platform.Application = this;
        Platform.Device = this;
        if (options.ContentFolder != Platform.Content.Folder)
            Platform.Content = new(options.ContentFolder);
        Platform.Resources = new ContentResources(Platform.Content);
        var templates = new TemplateFiles(Platform.Content, followsChanges: IsDebugBuild || options.FollowsTemplates);
        Platform.Templates = templates;
        Platform.Scenes = new SceneLoader(World, templates);
        Platform.Texts = new Localization(Language);
        services = new DataServices(options);
        Loop.Add(Phase.Input, Input.BeginFrame);
        Platform.Ui = new UI.UiWorld { ScreenSize = new(options.Width, options.Height) };
        Platform.Ui.Join(Loop, Input);
        Resized += () => Platform.Ui.ScreenSize = ScreenSize;
        Audio = Platform.Audio = new AudioWorld(Loop);
    }

    /// <summary>From now on the cameras' pictures, and the canvases over them, are part of each frame.</summary>
    protected void DrawWith(IRenderer renderer, UI.IUiPainter painter)
    {
        var graphics = Platform.Graphics = new SceneGraphics(renderer);
        // Until somebody chooses better.
        graphics.Choose(isRich: !IsGraphicsSoftware);
        var ui = Platform.Ui;
        ui.ScreenSize = ScreenSize;
        Loop.Add(Phase.Draw, () =>
        {
            if (IsMinimised || SkipsPicture)
                return;
            if (renderer.IsSoftware)
                UI.SceneCover.FindSolidDiscs(ui, graphics.Covered.All);
            graphics.DrawFrame(UI.SceneCover.HidesScene(ui, out var isBlurred) ? default : ScreenSize, isBlurred);
            ui.Draw(painter);
            // Without a graphics card they lie in the main memory.
            if (renderer.Draws)
                ui.Content.Sprites.KeepUnusedWithin(renderer.IsSoftware ? 12 << 20 : 200 << 20);
            // A loading screen does it by itself, and a race before the start.
            if (renderer.IsSoftware && !Loop.IsHurried && graphics.Lighting.IsRoom)
                leftovers.Look(Loop.Clock.UnscaledTime);
        });
    }

    protected HostOptions Options { get; }
    protected SceneWorld World { get; }
    protected AudioWorld Audio { get; }
    protected bool IsQuitting { get; private set; }
    protected int ExitCode { get; private set; }

    public Loop Loop { get; }
    public InputState Input { get; } = new();

    public event Action? Resized;
    public event Action<bool>? FocusChanged;
    public event Action<bool>? Paused;
    public event Action? LowMemory;
    public event Action<string>? OpenedByLink;
    public event Action? Quitting;

    public string Version => Options.Version;
    public string Identifier => Options.Identifier;
    public string ProductName => Options.Title;
    string IApplication.Platform => "Standalone";
    public string StartLink => Options.StartLink;
    public string DataFolder => Options.DataFolder;
    public bool ShowsActivity { get; set; }
    public bool HasFocus { get; private set; } = true;
    protected bool IsMinimised { get; private set; }

    /// <summary>The present frame draws nothing, and the window keeps its picture.</summary>
    protected bool SkipsPicture { get; set; }
    public abstract bool IsFullScreen { get; set; }

#if DEBUG
    public bool IsDebugBuild => true;
#else
    public bool IsDebugBuild => false;
#endif

    public virtual string Id => deviceId ??= DeviceId.For(
        Options.OwnDeviceId ?? DeviceId.Own(Options.DataFolder), Options.DataFolder, Options.OutsideBackend);
    public virtual string Name => Environment.MachineName;
    public virtual string ProductId => OperatingSystem;
    public virtual string OperatingSystem => System.Runtime.InteropServices.RuntimeInformation.OSDescription;
    public virtual string Processor => System.Runtime.InteropServices.RuntimeInformation.ProcessArchitecture.ToString();
    public virtual int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public abstract string Graphics { get; }
    public virtual string GraphicsVersion => "";
    public virtual int GraphicsMemoryMegabytes => 0;
    public abstract bool IsGraphicsSoftware { get; }
    public abstract Vector2 ScreenSize { get; }
    public virtual Vector2 DisplaySize => ScreenSize;
    public virtual int DisplayCount => 1;
    public virtual int RefreshRate => 60;
    public virtual float Dpi => UsualDpi;
    public Vector4 SafeArea => new(0, 0, ScreenSize.X, ScreenSize.Y);
    public virtual string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public virtual byte[]? TakePicture() => null;

    public void Quit(int exitCode = 0)
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        ExitCode = exitCode;
        Tell(Quitting);
    }

    /// <summary>Why the game has ended, when it could not go on.</summary>
    public Exception? Failure { get; private set; }

    public void Fail(Exception error)
    {
        if (Failure != null)
            return;
        Log.Error(error, "The game cannot go on");
        Failure = error;
        Quit(1);
    }

    /// <summary>For what the player can mend: the log has the same sentence, without its place in the code.</summary>
    public void Fail(string reason)
    {
        if (Failure != null)
            return;
        Log.Error(reason);
        Failure = new InvalidOperationException(reason);
        Quit(1);
    }

    public virtual void OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !IsPage(uri))
        {
            Log.Warn($"The address \"{address}\" is not a page of the web and was not opened.");
            return;
        }
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception error)
        {
            Log.Warn($"No browser opened \"{address}\": {error.Message}");
        }
    }

    /// <summary>A text from a server must not start a program or open a file.</summary>
    static bool IsPage(Uri uri) => uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp;

    protected void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        if (!hasFocus)
            Input.ReleaseAll();
        HoldWhileAway();
        Tell(FocusChanged, hasFocus);
    }

    protected void SetMinimised(bool isMinimised)
    {
        if (IsMinimised == isMinimised)
            return;
        IsMinimised = isMinimised;
        HoldWhileAway();
        Tell(Paused, isMinimised);
    }

    void HoldWhileAway() => Loop.IsHeld = !Options.IgnoresFocus && (!HasFocus || IsMinimised);

    protected void TellLowMemory() => Tell(LowMemory);
    protected void TellOpened(string link) => Tell(OpenedByLink, link);
    protected void TellResized() => Tell(Resized);

    static void Tell(Action? notice) => Tell(static told => told?.Invoke(), notice);

    // The system is asked in every frame, so these make no closures.
    static void Tell<T>(Action<T>? notice, T news)
    {
        try
        {
            notice?.Invoke(news);
        }
        catch (Exception error)
        {
            Log.Error(error, "A notice of the system");
        }
    }

    public virtual void Dispose()
    {
        Quit();
        Platform.Console?.Dispose();
        Platform.Console = null;
        Audio.Dispose();
        services.Dispose();
        Loop.Dispose();
        Platform.Leave(Loop);
        GC.SuppressFinalize(this);
    }
}
