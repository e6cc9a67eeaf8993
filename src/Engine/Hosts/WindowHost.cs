using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;

namespace Velmora.Engine.Hosts;

/// <summary>The game in a window of the desktop.</summary>
public sealed unsafe class WindowHost : Host
{
    const int FramesWhileMinimised = 10;
    const string NoWindow =
        "The window could not be opened. The game needs a screen and OpenGL 3.3; a newer driver for the graphics card may help.";
    const int LeastWidth = 1024, LeastHeight = 576;

    Vector2 size;
    int frameRate = -1;
    bool isVerticalSync = true;

    public WindowHost(HostOptions options) : base(options, static () => DateTimeOffset.Now)
    {
        NativeHeap.ReturnLargeBlocks();
        // The driver takes its time to open a window; fonts and sprites are read meanwhile.
        _ = Task.Run(static () => UI.UiContent.Shared);
        OpenWindow();
        Audio.OpenCard();
        size = ScreenSize;
        Loop.Add(Phase.Draw, static () =>
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Color(12, 14, 18, 255));
        });
        DrawWith(new RaylibRenderer(Path.Combine(options.ContentFolder, "shaders")), new UI.GlPainter());
        if (options.IsFullScreen)
            IsFullScreen = true;
    }

    void OpenWindow()
    {
        Raylib.SetTraceLogCallback(&WriteTrace);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (System.OperatingSystem.IsLinux() && !HasScreen)
            throw new NoWindowException("There is no screen: neither DISPLAY nor WAYLAND_DISPLAY is set. "
                + "Start the game on a desktop, or with ./play, which makes a virtual screen.");
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Options.Width, Options.Height, Options.Title);
        if (!Raylib.IsWindowReady())
            throw new NoWindowException(NoWindow);
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        // Escape is the game's back key.
        Raylib.SetExitKey(KeyboardKey.Null);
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
            start();
        }
        catch (Exception error)
        {
            Log.Error(error, "The game could not start");
            FailureScreen.Show($"{Options.Title} could not start", error is FileNotFoundException or DirectoryNotFoundException
                ? $"A file of the game is missing. Please install the game anew.\n\n({error.Message})"
                : error.Message);
            return 1;
        }

        var last = Stopwatch.GetTimestamp();
        while (!IsQuitting)
        {
            Listen();
            var now = Stopwatch.GetTimestamp();
            Loop.Frame((now - last) / (double)Stopwatch.Frequency, World);
            last = now;
            KeepFrameRate();
            // Shows the picture, waits for the next frame's time and hears what the system has to say.
            Raylib.EndDrawing();
        }
        return ExitCode;
    }

    void Listen()
    {
        if (Raylib.WindowShouldClose())
            Quit();
        SetMinimised(Raylib.IsWindowMinimized());
        SetFocus(Raylib.IsWindowFocused());
        if (ScreenSize != size && !IsMinimised)
        {
            size = ScreenSize;
            TellResized();
        }

        Input.MovePointer(Pointer);
        Input.Scroll(Raylib.GetMouseWheelMoveV());
        foreach (var button in Buttons)
            if (Raylib.IsMouseButtonPressed((MouseButton)button))
                Input.Press(button);
            else if (Raylib.IsMouseButtonReleased((MouseButton)button))
                Input.Release(button);
        ListenToKeys();
    }

    static readonly Key[] Keys = Enum.GetValues<Key>()[1..];
    static readonly PointerButton[] Buttons = Enum.GetValues<PointerButton>();

    void ListenToKeys()
    {
        // The queue also knows the keys that were down for less than a frame.
        while (Raylib.GetKeyPressed() is > 0 and var pressed)
            if (Enum.IsDefined((Key)pressed))
            {
                Input.Press((Key)pressed);
                if (pressed == (int)Key.F11)
                    IsFullScreen = !IsFullScreen;
            }
        foreach (var key in Keys)
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
                Input.Press(key);
            else if (Raylib.IsKeyUp((KeyboardKey)key))
                Input.Release(key);
        Span<char> letter = stackalloc char[2];
        while (Raylib.GetCharPressed() is > 0 and var code)
            if (System.Text.Rune.TryCreate(code, out var rune))
                Input.Type(letter[..rune.EncodeToUtf16(letter)]);
    }

    Vector2 Pointer => new(Raylib.GetMouseX(), ScreenSize.Y - Raylib.GetMouseY());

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
        // Some drivers ignore vertical sync; the display's rate as a limit then keeps the processor cool.
        var wanted = IsMinimised ? FramesWhileMinimised : isVerticalSync ? RefreshRate : clock.TargetFrameRate;
        if (wanted == frameRate)
            return;
        frameRate = wanted;
        Raylib.SetTargetFPS(wanted);
    }

    /// <summary>What the window shows, as a PNG. Call it at the end of a frame.</summary>
    public byte[] TakePicture()
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        var pixels = new Span<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return PictureFiles.EncodePng(new(image.Width, image.Height, 4, pixels));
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
            if (!line.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal))
                return;
            // The library would go on without a window and crash; nobody above it can be told by an exception.
            Log.Error(NoWindow);
            Environment.Exit(1);
        }
        catch (Exception)
        {
            // An exception must not pass through native code.
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        UI.UiContent.Forget();
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
    }
}
