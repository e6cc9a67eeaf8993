/*
 * Joins the game, its backend and a connection that can lose calls, and plays through the headless
 * host. Presses, drags and keys go to the host, which then runs on in game time, while Breathe
 * gives real time to answers that are still under way. Listen follows the log and gathers what
 * went wrong in Faults, together with the diary of the last actions. One seeded Random decides
 * both the random presses and the lost calls, so the two draw from the same sequence.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Drayline.Core;
using Drayline.EndToEnd;
using Drayline.Game.Tests.Cloud;
using Drayline.Game.Tests.UI;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Common;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Evening;

/// <summary>The whole game with its backend, and somebody in front of it who sees only what can be touched.</summary>
sealed partial class SoftwarePlayer : IPlayedGame, IDisposable
{
    readonly OwnBackend backend;
    readonly Stage stage;
    readonly Random chance;
    readonly UnreliableHttp connection;
    readonly Queue<string> diary = [];

    /// <param name="folder">Of an earlier game, to go on with it.</param>
    /// <param name="isTold">The game writes the lines by which it can be played from outside.</param>
    public SoftwarePlayer(string folder, int seed = 1, bool isTold = false)
    {
        chance = new Random(seed);
        // Listening starts before the backend exists, so that lines logged during its creation are
        // heard too; Listen therefore has to bear a null backend.
        Log.Written += Listen;
        backend = new OwnBackend(folder);
        stage = new Stage(backend.Options, DateTimeOffset.UtcNow);
        backend.FollowGameClock();
        // Wraps the connection that is in place once the stage stands, and does so before
        // StartGame, so that the game's first calls already go through it.
        Platform.Http = connection = new UnreliableHttp(Platform.Http, chance);
        PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Value = isTold;
        stage.Manager.StartGame();
    }

    public HeadlessHost Game => stage.Game;
    public UnreliableHttp Connection => connection;
    public string State => stage.Manager.MainStateMachine.Path;

    /// <summary>Exceptions that no lost connection explains.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>What was done last, for the one who has to find out why.</summary>
    public string Diary => string.Join('\n', diary);

    public RemoteTestLines Lines { get; } = new();

    /// <summary>
    /// x and y are shares of the screen: 0.5 and 0.5 on 1920 by 1080 press at 960, 540. The finger
    /// stays down while the seconds run. The note is taken first, because the press may change what
    /// lies there.
    /// </summary>
    void IPlayedGame.Press(float x, float y, double seconds)
    {
        var place = Platform.Device.ScreenSize * new Vector2(x, y);
        Note($"a finger on {PathOf(HitTest.At(place)?.Transform)}");
        Game.PressAt(place);
        Game.Run(seconds);
        Game.Release();
    }

    /// <summary>
    /// Drags from the middle by shares of the screen; x = 0.25 moves a quarter of its width.
    /// </summary>
    void IPlayedGame.Pull(float x, float y)
    {
        var middle = Platform.Device.ScreenSize / 2;
        Game.Drag(middle, middle + Platform.Device.ScreenSize * new Vector2(x, y));
    }

    void IPlayedGame.Key(string key) => Game.Key(Enum.Parse<Key>(key, ignoreCase: true));

    void IPlayedGame.Wait(double seconds)
    {
        Game.Run(seconds);
        Breathe();
    }

    void IPlayedGame.Fail(string why) => Assert.Fail($"{why}\n{Place}\n{Diary}\n{string.Join('\n', Faults)}");

    /// <summary>
    /// A line of any level is the occasion to empty the backend's log, and every complaint found
    /// there becomes a fault. The game's own error lines count only if Fault matches them.
    /// </summary>
    void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Info)
            Lines.Read(text);
        // An honest player is never refused.
        while (backend?.Log.TryDequeue(out var complaint) == true)
            Faults.Add($"{State}: {complaint}\nafter\n{Diary}");
        if (level == LogLevel.Error && Fault().IsMatch(text))
            Faults.Add($"{State}: {text}\nafter\n{Diary}");
    }

    public void Note(string what)
    {
        // The 26th entry pushes out the first, so 25 remain, each with the state in which it was
        // noted.
        diary.Enqueue($"{State}: {what}");
        if (diary.Count > 25)
            diary.Dequeue();
    }

    /// <summary>The controls that a finger would reach.</summary>
    public List<Control> Reachable()
    {
        List<Control> found = [];
        // A nested canvas is passed over in favour of its owner, and canvases in world space are
        // left out. The copy keeps the walk valid if the list changes meanwhile.
        foreach (var canvas in Platform.Ui.Canvases.ToArray())
            if (canvas.Owner == canvas && canvas.Space != CanvasSpace.World)
                found.AddRange(canvas.Object.GetAllBelow<Control>().Where(static control => control.IsInteractable && Reaches(control)));
        return found;
    }

    /// <summary>
    /// A control counts as reached if the hit at its middle is the control itself or something
    /// below it, such as its label. Something lying over it gives a hit elsewhere, and no hit at
    /// all gives false.
    /// </summary>
    static bool Reaches(Control control)
    {
        var hit = HitTest.At(PlaceOf(control));
        for (var at = hit?.Transform; at != null; at = at.Parent)
            if (at == control.Transform)
                return true;
        return false;
    }

    static string PathOf(Transform? at) => at is null ? "" : $"{PathOf(at.Parent)}/{at.Object.Id ?? at.Object.Name}";

    static Vector2 PlaceOf(Control control)
    {
        var middle = control.RectTransform.ToWorld(new(control.RectTransform.Rect.Centre, 0));
        return new(middle.X, middle.Y);
    }

    public void Press(Control control)
    {
        Note("presses " + NameOf(control));
        Game.PressAt(PlaceOf(control));
        Game.Release();
    }

    /// <summary>Such as "MainWindow/_buttonRace".</summary>
    public static string NameOf(Control control)
    {
        // Climbs to the nearest window; where there is none, the climb ends at the root, whose
        // name is then used.
        var window = control.Transform;
        while (window.Parent is { } parent && window.Object.Get<Window>() == null)
            window = parent;
        return $"{window.Object.Name}/{control.Object.Id ?? control.Object.Name}";
    }

    /// <summary>Does what comes to his mind.</summary>
    public void PressAnything()
    {
        var controls = Reachable();
        // Of the ten draws, 0 to 6 press a control, 7 taps anywhere, 8 is a key and 9 a wait of up
        // to five seconds. With nothing in reach, 0 to 6 end in the tap as well.
        switch (chance.Next(10))
        {
            case < 7 when controls.Count > 0:
                Press(controls[chance.Next(controls.Count)]);
                break;
            case 8:
                var key = keys[chance.Next(keys.Length)];
                Note("key " + key);
                Game.Key(key);
                break;
            case 9:
                Note("waits");
                Game.Run(5 * chance.NextDouble());
                break;
            default:
                var place = Platform.Device.ScreenSize * new Vector2(chance.NextSingle(), chance.NextSingle());
                Note($"taps at {place}");
                Game.PressAt(place);
                Game.Release();
                break;
        }
        // Some press again before the game has answered.
        if (chance.Next(4) > 0)
            Game.Run(chance.NextDouble());
        Breathe();
    }

    /// <summary>
    /// Escape stands here twice and so comes up in two of seven draws.
    /// </summary>
    static readonly Key[] keys = [Key.Escape, Key.Escape, Key.Space, Key.Up, Key.Down, Key.N, Key.Return];

    /// <summary>Answers come in the computer's time.</summary>
    void Breathe()
    {
        // Frames of zero length let the game take in answers without moving its time on. The limit
        // of 500 rounds keeps a call that never ends from holding up the player for good.
        for (var i = 0; i < 500 && (Platform.Http.UnderWay > 0 || Platform.Loop.WorkBeside > 0); i++)
        {
            Game.Frame(dt: 0);
            Thread.Sleep(1);
        }
    }

    /// <summary>What the player sees of where he is.</summary>
    public string Place => $"{State} {string.Join(' ', Managers.Windows?.MenuCanvas.Object.GetAllBelow<Window>().Select(static window => window.Name) ?? [])}";

    /// <summary>Money, trucks and won races: on the screen, and as the backend knows them.</summary>
    public (string Shown, string True) Account()
    {
        // Losses are switched off here and stay off afterwards. The shown side is read before the
        // login, so that the profile fetched by it cannot hide a difference.
        connection.LosesOneIn = 0;
        Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue && Managers.Windows.FindWindow<ServerWaitingWindow>() is not { IsShowing: true }, atMost: 120);
        Game.Run(10);
        var shown = Read();
        Game.Await(Backend.Login(), atMost: 60);
        var profile = Managers.Profiles.Current!;
        return (shown, Tell(profile.Silver, profile.Gold, profile.Exp, profile.Trucks.Select(static truck => truck.TUID),
            profile.Items.Select(static part => $"{part.ItemId} {part.Count}")));
    }

    static string Read()
    {
        var player = Managers.Player;
        // While the top bar is showing, its labels must also agree with the model; otherwise the
        // model alone speaks for the screen.
        if (Managers.Windows.FindWindow<TopPanel>() is { IsShowing: true } bar && bar.Object.GetBelow<FinanceBar>() is { IsRunning: true } money)
            Assert.Equal(
                (TextMeshStyles.CashTopPanelStyle(player.Silver.Value), TextMeshStyles.GoldTopPanelStyle(player.Gold.Value)),
                (money.CashLabelTransform.Object.Get<Text>()!.Text, money.GoldLabelTransform.Object.Get<Text>()!.Text));
        return Tell(player.Silver.Value, player.Gold.Value, player.Experience.Value,
            player.Garages.SelectMany(static garage => garage.Cars).Select(static car => car.TruckServerData!.TUID),
            player.InventoryItemModels.Select(static part => $"{part.ItemForProfileServerData!.ItemId} {part.Count}"));
    }

    /// <summary>
    /// Trucks and parts are sorted, so that accounts differ by content and not by order: trucks "b
    /// a" and "a b" give the same text.
    /// </summary>
    static string Tell(int cash, int gold, int experience, IEnumerable<string> trucks, IEnumerable<string> parts) =>
        $"{cash} cash, {gold} gold, {experience} experience, trucks {string.Join(' ', trucks.Order())}, parts {string.Join(", ", parts.Order())}";

    public void Dispose()
    {
        // Detached first, so that nothing logged while closing counts as a fault; the game goes
        // before the backend that it was set up with.
        Log.Written -= Listen;
        stage.Dispose();
        backend.Dispose();
    }

    /// <summary>
    /// "Argument\w*" also takes in System.ArgumentNullException, while System.IO.IOException does
    /// not match.
    /// </summary>
    [GeneratedRegex(@"System\.(NullReference|InvalidOperation|Argument\w*|Collections\.Generic\.KeyNotFound|IndexOutOfRange|InvalidCast|ObjectDisposed|Format|NotSupported|NotImplemented|DivideByZero)Exception")]
    private static partial Regex Fault();
}
