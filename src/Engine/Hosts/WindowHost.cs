using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Velmora.Engine.Device;
using Velmora.Engine.Rendering;
using Velmora.Engine.Timing;

namespace Velmora.Engine.Hosts;

/// <summary>The game in a window of the desktop.</summary>
public sealed unsafe class WindowHost : Host
{
    const int FramesWhileMinimised = 10;
    const string NoWindow =
        "The window could not be opened. The game needs a screen and OpenGL 3.3; a newer driver for the graphics card may help.";
    const float StartingTime = 5;

    // While something loads.
    const int HurriedFrames = 250, HurriedPictures = 20;

    const string ShapeKey = "Window";

    static volatile bool isOpening;

    /// <summary>A window manager changes size and marks one after the other; only what has lasted so many seconds is remembered.</summary>
    const float SettlingTime = 0.5f;

    readonly WindowInput windowInput;
    readonly MemoryWatch memory = new();
    readonly LinkPost? links;
    readonly RaylibRenderer renderer;
    WindowShape shape;
    float? settledAt;
    volatile bool isAskedToEnd;
    Vector2 size;
    int frameRate, refreshRate;
    float askedRefreshRateAt = float.MinValue;
    bool isVerticalSync = true;

    public WindowHost(HostOptions options) : base(options, static () => DateTimeOffset.Now)
    {
        // The driver takes its time to open a window; fonts and sprites are read meanwhile.
        UI.UiContent.ReadAhead();
        if (options.ReadAhead is { } readAhead)
            Task.Run(readAhead).RunLogged("Reading ahead");
        try
        {
            OpenWindow();
        }
        catch
        {
            // What is still awaited, such as the end of the backend, would wait for frames that never come.
            Loop.Dispose();
            throw;
        }
        windowInput = new(Input, () => IsFullScreen = !IsFullScreen);
        Audio.OpenCard();
        size = ScreenSize;
        Loop.Add(Phase.Draw, Raylib.BeginDrawing);
        renderer = new(Path.Combine(options.ContentFolder, "shaders"), IsGraphicsSoftware);
        DrawWith(renderer, new UI.GlPainter());
        IsFullScreen = options.IsFullScreen || shape.IsFullScreen;
        if (IsFullScreen && size != DisplaySize)
            FillScreen();
        if (options.DataFolder.Length > 0)
            links = new(options.DataFolder, link => Loop.Post(() => Open(link)));
    }

    void Open(string link)
    {
        // Whoever follows a link wants to see the game.
        Raylib.SetWindowFocused();
        TellOpened(link);
    }

    /// <summary>While there is one, it is told of each step of a frame.</summary>
    public FrameProfile? Profile { get => renderer.Profile; set => renderer.Profile = value; }

    /// <summary>Seconds that each frame counts for, however long it takes, so that two runs show the same pictures.</summary>
    public double? FixedFrameTime { get; set; }

    void OpenWindow()
    {
        Raylib.SetTraceLogCallback(&WriteTrace);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (System.OperatingSystem.IsLinux() && !HasScreen)
            throw new NoWindowException("There is no screen: neither DISPLAY nor WAYLAND_DISPLAY is set. "
                + "Start the game on a desktop, or with ./play, which makes a virtual screen.");
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        var kept = Options.RemembersWindow ? WindowShape.Parse(Platform.Store.Read(ShapeKey)) : null;
        // No display is larger, and drivers refuse a window that is.
        shape = (kept ?? new(Options.Width, Options.Height)).Within(new(16384));
        isOpening = true;
        Raylib.InitWindow(shape.Width, shape.Height, Options.Title);
        isOpening = false;
        if (!Raylib.IsWindowReady())
            throw new NoWindowException(NoWindow);
        Raylib.SetWindowMinSize(WindowShape.LeastWidth, WindowShape.LeastHeight);
        // Without a graphics card each pixel more costs frames.
        if (Options.RemembersWindow)
            TakeShape(kept != null || IsGraphicsSoftware ? shape.Within(DisplaySize) : WindowShape.For(DisplaySize));
        ShowIcon();
        // Escape is the game's back key.
        Raylib.SetExitKey(KeyboardKey.Null);
    }

    void TakeShape(WindowShape wanted)
    {
        if (wanted != shape)
        {
            shape = wanted;
            var corner = Raylib.GetMonitorPosition(Raylib.GetCurrentMonitor()) + (DisplaySize - new Vector2(shape.Width, shape.Height)) / 2;
            Raylib.SetWindowSize(shape.Width, shape.Height);
            Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        if (shape.IsMaximised)
            Raylib.MaximizeWindow();
    }

    /// <summary>What the window has gained shows whatever lay there until something is drawn, and the game takes its time to start.</summary>
    void FillScreen()
    {
        // The system makes the window larger a moment later; 1 s at most.
        for (var i = 0; i < 200 && ScreenSize == size; i++)
        {
            Raylib.WaitTime(0.005);
            Raylib.PollInputEvents();
        }
        // Some drivers take the new size up only with the second picture.
        for (var i = 0; i < 2; i++)
        {
            Raylib.ClearBackground(Color.Black);
            Raylib.SwapScreenBuffer();
        }
    }

    static void ShowIcon()
    {
        if (Platform.Content.Find("ui/icon", ".png") is not { } file)
            return;
        var icon = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(file));
        if (icon.Data == null)
            return;
        Raylib.ImageFormat(ref icon, PixelFormat.UncompressedR8G8B8A8);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    static bool HasScreen =>
        !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Runs the game until it or the player ends it.</summary>
    /// <returns>The process's exit code.</returns>
    public int Run(Action start)
    {
        try
        {
            if (Platform.Content.Names.Count == 0)
                throw new FileNotFoundException($"There is nothing in {Platform.Content.Folder}.");
            UI.UiContent.ReadColours();
            _ = Platform.Ui.Content;
            start();
        }
        catch (Exception error)
        {
            Fail(error);
        }

        var last = Stopwatch.GetTimestamp();
        var drawn = last;
        while (!IsQuitting)
        {
            Listen();
            var now = Stopwatch.GetTimestamp();
            SkipsPicture = Loop.IsHurried && renderer.IsSoftware && now < drawn + Stopwatch.Frequency / HurriedPictures;
            Loop.Frame(FixedFrameTime ?? (now - last) / (double)Stopwatch.Frequency, World);
            last = now;
            if (IsMinimised)
            {
                Thread.Sleep(1000 / FramesWhileMinimised);
                Raylib.PollInputEvents();
                continue;
            }
            KeepFrameRate();
            Profile?.Begin("swap");
            if (!SkipsPicture)
            {
                Rlgl.DrawRenderBatchActive();
                Raylib.SwapScreenBuffer();
                drawn = now;
            }
            if (frameRate > 0)
                WaitUntil(last + Stopwatch.Frequency / (Loop.IsHurried ? HurriedFrames : frameRate));
            Raylib.PollInputEvents();
            Profile?.Begin("game");
        }
        if (Failure != null)
            FailureScreen.Show($"{Options.Title} {(Loop.Clock.UnscaledTime < StartingTime ? "could not start" : "cannot go on")}", Failure, () => isAskedToEnd);
        return ExitCode;
    }

    /// <summary>As if the player closed the window. Any thread may call it.</summary>
    public void AskToEnd() => isAskedToEnd = true;

    void Listen()
    {
        if (Raylib.WindowShouldClose() || isAskedToEnd)
            Quit();
        SetMinimised(Raylib.IsWindowMinimized());
        SetFocus(Raylib.IsWindowFocused());
        if (ScreenSize != size && !IsMinimised)
        {
            size = ScreenSize;
            settledAt = Loop.Clock.UnscaledTime + SettlingTime;
            TellResized();
        }
        if (settledAt <= Loop.Clock.UnscaledTime)
            RememberShape();
        windowInput.Listen();
        if (memory.Look(Loop.Clock.UnscaledTime))
            TellLowMemory();
    }

    void RememberShape()
    {
        settledAt = null;
        if (!Options.RemembersWindow || IsMinimised)
            return;
        shape = IsFullScreen ? shape with { IsFullScreen = true }
            : Raylib.IsWindowMaximized() ? shape with { IsMaximised = true, IsFullScreen = false }
            : new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        Platform.Store.Write(ShapeKey, shape.ToString());
        Platform.Store.Flush();
    }

    /// <summary>A start asks many small things one after the other: no answer waits for the next frame.</summary>
    void WaitUntil(long time)
    {
        const int imprecision = 2;
        var left = Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), time);
        if (left.TotalMilliseconds > imprecision)
        {
            Loop.Rest((int)left.TotalMilliseconds - imprecision);
            left = Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), time);
        }
        if (left > TimeSpan.Zero)
            Raylib.WaitTime(left.TotalSeconds);
    }

    void KeepFrameRate()
    {
        var clock = Loop.Clock;
        if (clock.VerticalSync != isVerticalSync)
        {
            isVerticalSync = clock.VerticalSync;
            if (isVerticalSync)
                Raylib.SetWindowState(ConfigFlags.VSyncHint);
            else
                Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }
        // Some drivers ignore vertical sync; the display's rate as a limit then keeps the processor cool. Asking for it takes its time.
        if (clock.UnscaledTime > askedRefreshRateAt + 1)
            (refreshRate, askedRefreshRateAt) = (RefreshRate, clock.UnscaledTime);
        frameRate = isVerticalSync ? refreshRate : clock.TargetFrameRate;
    }

    public override byte[] TakePicture() => PictureFiles.EncodePng(TakePixels());

    public Pixels TakePixels()
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        var pixels = new Span<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return new(image.Width, image.Height, 4, pixels);
    }

    /// <summary>Covers the screen without a change of the display's mode.</summary>
    public override bool IsFullScreen
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value != IsFullScreen)
                Raylib.ToggleBorderlessWindowed();
        }
    }

    public override Vector2 ScreenSize => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    public override Vector2 DisplaySize
    {
        get
        {
            var display = Raylib.GetCurrentMonitor();
            return new(Raylib.GetMonitorWidth(display), Raylib.GetMonitorHeight(display));
        }
    }

    public override int DisplayCount => Raylib.GetMonitorCount();
    public override int RefreshRate => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 0 and var rate ? rate : base.RefreshRate;
    public override float Dpi => base.Dpi * Math.Max(1, Raylib.GetWindowScaleDPI().X);

    public override string Graphics => OpenGl.Renderer;
    public override string GraphicsVersion => OpenGl.Version;
    public override int GraphicsMemoryMegabytes => OpenGl.MemoryMegabytes;

    public override bool IsGraphicsSoftware
    {
        get
        {
            string[] software = ["llvmpipe", "softpipe", "SwiftShader"];
            return software.Any(name => Graphics.Contains(name, StringComparison.OrdinalIgnoreCase));
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void WriteTrace(int level, sbyte* text, sbyte* arguments)
    {
        try
        {
            var line = Logging.GetLogMessage((IntPtr)text, (IntPtr)arguments);
            if (level >= (int)TraceLogLevel.Error)
                Log.Error(line);
            else
                Log.Warn(line);
            if (!isOpening || !NoWindowException.IsToldBy(line))
                return;
            // Nobody above the library can be told by an exception.
            StartFailure.Tell(NoWindow);
            Environment.Exit(1);
        }
        catch (Exception)
        {
            // An exception must not pass through native code.
        }
    }

    public override void Dispose()
    {
        RememberShape();
        links?.Dispose();
        base.Dispose();
        UI.UiContent.Forget();
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
    }
}
