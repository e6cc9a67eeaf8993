using System.Numerics;
using Drayline.Core;
using Drayline.MVVM.Models;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Fixtures;

/// <summary>
/// Lives a whole career: comes back every day, takes what waits, buys and tunes trucks, races until the evening, and tries everything
/// once. Looks at what the screens show, and acts only with pointer and keys.
/// </summary>
public sealed partial class LifePlayer
{
    /// <summary>Seconds between two looks at the screen.</summary>
    const double Glance = 0.4;

    /// <summary>Looks without anything to do, after which the player gives up.</summary>
    const int Patience = 100;

    /// <summary>Whoever meets these goes on with them.</summary>
    static readonly string[] interruptions =
    [
        "_okButton", "_tapToContinue", "CharacterChestCollectWindow/_buttonCollect", "_buttonConfirm", "_buttonContinue", "_buttonYes", "_buttonOk", "_skipPanel",
        "UpgradesArrivedWindow/_cancel", "UpgradesArrivedWindow/_confirm",
    ];

    readonly SoftwarePlayer player;
    readonly Action<string> tell;

    /// <param name="tell">Hears what happens.</param>
    public LifePlayer(SoftwarePlayer player, Action<string>? tell = null)
    {
        (this.player, this.tell) = (player, tell ?? (static _ => { }));
        Seen.Begin();
        player.Watcher = () =>
        {
            if (!player.Game.HasQuit)
                Seen.Look();
        };
        player.HasLongFrames = true;
        PlanFirsts();
    }

    public SeenPlaces Seen { get; } = new();

    static IPlayerModelService Me => Managers.Player;

    bool IsHome => player.State.StartsWith("MainGarage/Home Menu", StringComparison.Ordinal) && player.Find("_buttonRace") is not null;

    bool IsOnPodium => player.State.StartsWith("MainTournamentRewarding", StringComparison.Ordinal) && player.Find("_nextStep") is not null;

    /// <summary>Closes the game and comes back later.</summary>
    void Sleep(TimeSpan time)
    {
        player.StartAgain(time);
        Seen.Begin();
        ComeHome();
    }

    /// <summary>Takes what is shown on the way to the home screen.</summary>
    void ComeHome()
    {
        for (var rests = 0; rests < 3; rests = IsHome ? rests + 1 : 0, player.Wait(1))
        {
            Go("home", () => IsHome || IsOnPodium, key: "Escape", "_showResult");
            if (IsOnPodium)
                TakePrize();
        }
    }

    /// <summary>Presses the buttons one after the other, with whatever comes between.</summary>
    /// <param name="buttons">Each with as much of the way to it as is needed to tell it from others.</param>
    void Press(params ReadOnlySpan<string> buttons)
    {
        foreach (var button in buttons)
        {
            var isPressed = false;
            Go(button, () => isPressed |= TryPress(button), key: null);
            player.Wait(0.6);
        }
    }

    bool TryPress(string button)
    {
        if (Choose(player.Reachable(), button) is not { } control)
            return false;
        player.Press(control);
        return true;
    }

    /// <summary>Presses what leads on, until it is there.</summary>
    /// <param name="key">For when nothing else does.</param>
    /// <param name="wanted">The most wanted first.</param>
    void Go(string what, Func<bool> until, string? key, params string[] wanted)
    {
        for (var idle = 0; !until(); player.Wait(Glance))
        {
            // A debug build has shortcuts on the screen, which are not for players.
            var reachable = player.Reachable().FindAll(static control => !control.Object.Name.StartsWith("RemoteTest_", StringComparison.Ordinal));
            if (wanted.Concat(interruptions).Select(name => Choose(reachable, name)).FirstOrDefault(static found => found is not null) is { } choice)
            {
                idle = 0;
                player.Press(choice);
            }
            else if (++idle > Patience)
                player.Fail($"Nothing leads to {what}; there are {string.Join(", ", reachable.Select(static one => one.Object.Id ?? one.Object.Name))}");
            else if (idle % 4 == 0 && reachable is [var only])
                // A hint lets nothing else through.
                player.Press(only);
            else if (idle % 4 == 0 && key is not null)
                player.Key(key);
            else if (idle % 10 == 0)
                player.Press(0.5f, 0.55f, 0);
        }
    }

    /// <summary>Of several pages beside each other, that in the middle.</summary>
    /// <param name="path">Such as "_chestGold/_buttonDropInfo", or "_uiPaintTypes/#2" for the third cell of a list.</param>
    static Control? Choose(List<Control> controls, string path)
    {
        if (path.Split("/#") is [var list, var cell])
            return controls.Where(control => control is CellButton && IsAt(control.Transform.Parent?.Parent, list.Split('/'))).ElementAtOrDefault(int.Parse(cell));
        return controls.Where(control => IsAt(control.Transform, path.Split('/')))
            .MinBy(static control => (control.Transform.Position.AsVector2() - Platform.Device.ScreenSize / 2).Length());
    }

    static bool IsAt(Transform? at, ReadOnlySpan<string> path)
    {
        if (!IsNamed(at, path[^1]))
            return false;
        for (path = path[..^1]; path.Length > 0 && (at = at?.Parent) is not null;)
            if (IsNamed(at, path[^1]))
                path = path[..^1];
        return path.Length == 0;

        static bool IsNamed(Transform? at, string name) => at?.Object.Id == name || at?.Object.Name == name;
    }

    bool Shows(string path) => ScreenReader.Find(path) is not null;
}
