using System.Diagnostics;
using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Runs the game without a window. Time stands until a test turns it, the pointer moves when a test moves it.
/// </summary>
public sealed class HeadlessHost : Host
{
    /// <summary>Seconds of a usual frame.</summary>
    public const double FrameTime = 1 / 60.0;

    /// <summary>Of the computer's time; ends a test whose request never gets an answer.</summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(2);

    sealed class Calendar(DateTimeOffset start)
    {
        public Loop? Loop;
        public DateTimeOffset Now => start + (Loop == null ? TimeSpan.Zero : Loop.Clock.RealTime.GetElapsedTime(0));
    }

    readonly List<string> lastLines = [];
    Vector2 size;

    HeadlessHost(HostOptions options, Calendar calendar) : base(options, () => calendar.Now)
    {
        calendar.Loop = Loop;
        UiContent.ReadColours();
        size = new Vector2(options.Width, options.Height);
        DrawWith(new CountingRenderer(), new CountingPainter());
        Log.Written += Keep;
    }

    public static HeadlessHost Start(HostOptions? options = null, DateTimeOffset? date = null) =>
        new(options ?? new HostOptions { Width = 1920, Height = 1080 },
            new Calendar(date ?? new DateTimeOffset(2024, 3, 5, 9, 0, 0, TimeSpan.Zero)));

    public override bool IsFullScreen { get; set; }
    public override string Graphics => "none";
    public override bool IsGraphicsSoftware => true;
    public override Vector2 ScreenSize => size;
    public override string Id => Options.DataFolder.Length > 0 ? base.Id : "headless";
    public override string Name => "Headless";
    public override string Language => "en";

    /// <summary>Addresses that the game asked to open.</summary>
    public List<string> OpenedAddresses { get; } = [];
    public override void OpenAddress(string address) => OpenedAddresses.Add(address);

    /// <summary>The game has asked to end.</summary>
    public bool HasQuit => IsQuitting;

    public void Frame(int count = 1, double dt = FrameTime)
    {
        for (var i = 0; i < count; i++)
            Loop.Frame(dt, World);
    }

    /// <summary>Runs frames for so many seconds of real time.</summary>
    public void Run(double seconds) => Frame((int)Math.Ceiling(seconds / FrameTime - 1e-9));

    /// <summary>Runs until a test holds. Fails after so many seconds of game life, with what the game showed and said last.</summary>
    public void Until(Func<bool> test, double atMost = 10)
    {
        var frames = (int)(atMost / FrameTime);
        var waiting = Stopwatch.StartNew();
        while (!test())
        {
            if (frames <= 0 || waiting.Elapsed > LongestWait)
                throw new TimeoutException($"Not reached within {atMost} s.\n{Tree()}\n{string.Join('\n', lastLines)}");
            if (Platform.Http.UnderWay > 0 || Loop.WorkBeside > 0)
            {
                // The answer comes in the computer's time, so the game's time stands until it is there.
                Frame(dt: 0);
                Thread.Sleep(1);
                continue;
            }
            Frame();
            frames--;
            Thread.Yield();
        }
    }

    /// <summary>Runs until a task has ended, and returns what it gave or throws what it threw.</summary>
    public T Await<T>(Task<T> task, double atMost = 10)
    {
        Until(() => task.IsCompleted, atMost);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task, double atMost = 10)
    {
        Until(() => task.IsCompleted, atMost);
        task.GetAwaiter().GetResult();
    }

    public void Key(Key key)
    {
        Input.Press(key);
        Frame();
        Input.Release(key);
        Frame();
    }

    public void Focus(bool hasFocus) => SetFocus(hasFocus);
    public void Minimise(bool isMinimised) => SetMinimised(isMinimised);
    public new void LowMemory() => TellLowMemory();
    public void Open(string link) => TellOpened(link);

    public void Resize(int width, int height)
    {
        size = new Vector2(width, height);
        TellResized();
    }

    /// <summary>
    /// Moves the pointer to a thing, presses, waits a frame and releases. Fails when something else lies in the way, as it would
    /// for a player.
    /// </summary>
    /// <param name="path">Such as "MainWindow/_buttonRace".</param>
    public void Click(string path)
    {
        Press(path);
        Release();
    }

    /// <summary>Holds a thing down until <see cref="Release"/>.</summary>
    public void Press(string path)
    {
        var target = Find(path);
        var place = ScreenReader.PlaceOf(target);
        var wanted = PointerEvents.Handler<IPointerClick>(target) ?? PointerEvents.Handler<IPointerDown>(target) ?? target;
        var hit = HitTest.At(place);
        var heard = PointerEvents.Handler<IPointerClick>(hit) ?? PointerEvents.Handler<IPointerDown>(hit) ?? hit;
        if (heard != wanted)
            throw new InvalidOperationException(
                $"{path} cannot be touched: {(hit == null ? "nothing there catches the pointer" : $"{ScreenReader.PathOf(hit)} lies in the way")}.\n{Tree()}");
        PressAt(place);
    }

    public void PressAt(Vector2 place)
    {
        Input.MovePointer(place);
        Frame();
        Input.Press(PointerButton.Left);
        Frame();
    }

    public void Release()
    {
        Input.Release(PointerButton.Left);
        Frame();
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        PressAt(from);
        for (var i = 1; i <= frames; i++)
        {
            Input.MovePointer(Vector2.Lerp(from, to, i / (float)frames));
            Frame();
        }
        Release();
    }

    /// <param name="notches">Above 0: away from the player.</param>
    public void Scroll(Vector2 at, float notches)
    {
        Input.MovePointer(at);
        Input.Scroll(new(0, notches));
        Frame();
    }

    /// <summary>A thing that is shown.</summary>
    public SceneObject Find(string path) =>
        ScreenReader.Find(path) ?? throw new InvalidOperationException($"{path} is not shown.\n{Tree()}");

    public bool Shows(string path) => ScreenReader.Find(path) != null;

    /// <summary>What is shown, as text.</summary>
    public string Tree() => ScreenReader.Tree();

    void Keep(LogLevel level, string text)
    {
        const int kept = 20;
        lock (lastLines)
        {
            if (lastLines.Count == kept)
                lastLines.RemoveAt(0);
            lastLines.Add(level == LogLevel.Info ? text : $"{level}: {text}");
        }
    }

    public override void Dispose()
    {
        Log.Written -= Keep;
        base.Dispose();
    }
}
