using System.Numerics;
using System.Text.RegularExpressions;
using Drayline.Core;
using Drayline.Debugging;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Fixtures;

/// <summary>
/// The whole game with its backend, and somebody in front of it who sees only what can be touched. Both clocks run as fast as the
/// computer can, and stand while an answer is under way.
/// </summary>
public sealed partial class SoftwarePlayer : IPlayedGame, IDisposable
{
    /// <summary>Seconds.</summary>
    const double LongFrame = 0.05;

    readonly string folder;
    readonly bool isTold;
    readonly Queue<string> diary = [];
    OwnBackend backend = null!;
    Stage stage = null!;

    /// <param name="folder">For everything that the game keeps.</param>
    /// <param name="isTold">The game writes the lines by which it can be played from outside.</param>
    /// <param name="asDeveloper">The backend gives what it is asked for, until the next start.</param>
    public SoftwarePlayer(string folder, bool isTold = false, bool asDeveloper = false, DateTimeOffset? date = null)
    {
        (this.folder, this.isTold) = (folder, isTold);
        Log.Written += Listen;
        ErrorLog.Expect(UnreliableHttp.Complaint);
        Start(date ?? TestDate.Start, asDeveloper);
    }

    public HeadlessHost Game => stage.Game;
    public UnreliableHttp Connection { get; } = new();
    public RemoteTestLines Lines { get; private set; } = new();
    public string State => stage.Manager.MainStateMachine.Path;

    /// <summary>Errors in the log that no lost connection explains, and complaints of the backend.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>What was done last, for the one who has to find out why.</summary>
    public string Diary => string.Join('\n', diary);

    /// <summary>Whether the backend takes the local shop's receipts, from the next start on.</summary>
    public bool AcceptsStandIns { get; set; } = true;

    /// <summary>The player drives well while waiting.</summary>
    public bool DrivesWell { get; set; }

    /// <summary>In long frames a long life is short. Nobody drives well in them.</summary>
    public bool HasLongFrames { get; set; }

    double FrameTime => HasLongFrames && !DrivesWell ? LongFrame : HeadlessHost.FrameTime;

    /// <summary>Runs after every frame of waiting.</summary>
    public Action? Watcher { get; set; }

    /// <summary>The windows on the screen, the lowest first.</summary>
    public IEnumerable<Window> Windows => Managers.Windows?.MenuCanvas.Object.GetAllBelow<Window>() ?? [];

    /// <summary>What the player sees of the current screen.</summary>
    public string Place => $"{State} {string.Join(' ', Windows.Select(static window => window.Name))}";

    void Start(DateTimeOffset date, bool asDeveloper)
    {
        Lines = new();
        backend = new OwnBackend(folder, isForDevelopers: asDeveloper, acceptsStandIns: AcceptsStandIns);
        stage = new Stage(backend.Options, date);
        backend.FollowGameClock();
        Platform.Http = Connection.Over(Platform.Http);
        PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Value = isTold;
        stage.Manager.StartGame();
    }

    void Stop()
    {
        stage.Dispose();
        backend.Dispose();
    }

    /// <summary>Closes the window whatever goes on in it, and starts the game again after a while.</summary>
    public void StartAgain(TimeSpan later = default, bool asDeveloper = false)
    {
        Note("closes the window");
        var date = Platform.Clock.Now + later;
        Stop();
        Start(date, asDeveloper);
    }

    public void Wait(double seconds)
    {
        for (var frames = (int)Math.Ceiling(seconds / FrameTime); frames > 0 && !Game.HasQuit; frames--)
            Frame();
    }

    /// <param name="atMost">Seconds of the game.</param>
    public void Until(Func<bool> test, double atMost, string what)
    {
        for (var frames = (int)(atMost / FrameTime); !test(); frames--)
        {
            if (frames <= 0)
                Fail($"Not within {atMost} s: {what}");
            Frame();
        }
    }

    void Frame()
    {
        while (Platform.Http.UnderWay > 0 || Platform.Loop.WorkBeside > 0)
        {
            Game.Frame(dt: 0);
            Thread.Sleep(1);
        }
        if (DrivesWell)
            GoodDriver.Drive();
        Game.Frame(dt: FrameTime);
        // An honest player is never refused.
        while (backend.Log.TryDequeue(out var complaint))
            Faults.Add($"The backend says: {complaint}, in {State}");
        Watcher?.Invoke();
    }

    public void Press(float x, float y, double seconds)
    {
        var place = Platform.Device.ScreenSize * new Vector2(x, y);
        Note($"a finger on {PathOf(HitTest.At(place)?.Transform)}");
        Game.PressAt(place);
        Wait(seconds);
        Game.Release();
    }

    public void Press(Control control, double seconds = 0)
    {
        var place = PlaceOf(control) / Platform.Device.ScreenSize;
        Press(place.X, place.Y, seconds);
    }

    /// <summary>Waits until a finger would reach the control, and presses it.</summary>
    /// <param name="name">Its name or id, such as "_buttonRace".</param>
    public void Click(string name)
    {
        Control? control = null;
        Until(() => (control = Find(name)) is not null, atMost: 30, $"{name} can be pressed");
        Press(control!);
    }

    /// <summary>Escape leads back from everything, and takes what is offered on the way.</summary>
    public void GoHome()
    {
        const int mostTries = 100;

        Wait(1);
        for (var tries = 0; Find("_buttonRace") is null || !State.Contains("Home Menu"); tries++)
        {
            if (tries > mostTries)
                Fail("Escape does not lead home");
            Key("Escape");
            Wait(1.5);
        }
    }

    public void Pull(float x, float y)
    {
        Note("pulls");
        var middle = Platform.Device.ScreenSize / 2;
        Game.Drag(middle, middle + Platform.Device.ScreenSize * new Vector2(x, y));
    }

    public void Key(string key)
    {
        Note("key " + key);
        Game.Key(Enum.Parse<Key>(key, ignoreCase: true));
    }

    public void Fail(string why) => throw new InvalidOperationException($"{why}\nin {Place}\nafter\n{Diary}\n{string.Join('\n', Faults)}");

    /// <summary>The controls that a finger would reach.</summary>
    public List<Control> Reachable() =>
    [
        .. Platform.Ui.Canvases.ToArray()
            .Where(static canvas => canvas.Owner == canvas && canvas.Space != CanvasSpace.World)
            .SelectMany(static canvas => canvas.Object.GetAllBelow<Control>())
            .Where(static control => control.IsInteractable && IsOnScreen(PlaceOf(control)) && HitTest.At(PlaceOf(control))?.GetAbove<Control>() == control),
    ];

    public Control? Find(string name) => Reachable().Find(control => control.Object.Id == name || control.Object.Name == name);

    static bool IsOnScreen(Vector2 place) => Vector2.Clamp(place, Vector2.Zero, Platform.Device.ScreenSize) == place;

    static Vector2 PlaceOf(Control control) => control.RectTransform.ToWorld(new(control.RectTransform.Rect.Centre, 0)).AsVector2();

    static string PathOf(Transform? at) =>
        at is null ? "" : at.Object.Get<Window>() is { } window ? window.Name : $"{PathOf(at.Parent)}/{at.Object.Id ?? at.Object.Name}";

    void Note(string what)
    {
        const int kept = 25;
        diary.Enqueue($"{State}: {what}");
        if (diary.Count > kept)
            diary.Dequeue();
    }

    void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Info)
            Lines.Read(text);
        if (level == LogLevel.Error && !LostConnection().IsMatch(text))
            Faults.Add($"{text}, in {State}");
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        Stop();
    }

    [GeneratedRegex(UnreliableHttp.Complaint)]
    private static partial Regex LostConnection();
}
