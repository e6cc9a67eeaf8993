using System.Numerics;
using Drayline.Core;
using Drayline.UI;
using Velmora.Engine;

namespace Drayline.Fixtures;

/// <summary>
/// Presses anything at any time, changes the window and now and then closes it, over a connection that is
/// slow and loses one answer in twenty. Now and then the player presses only "back", to get home.
/// </summary>
public sealed class RandomPressPlayer(SoftwarePlayer player, int seed)
{
    /// <summary>So many presses without any change, and nobody believes that something will happen.</summary>
    const int Patience = 150;

    const int PressesBetweenWaysHome = 100;

    /// <summary>So many presses without seeing the home screen: the player goes round in a circle.</summary>
    const int LongestWayHome = 3000;

    /// <summary>So many presses on "back" lead home from every screen.</summary>
    const int MostStepsBack = 10;

    static readonly string[] keys = ["Escape", "Escape", "Space", "Up", "Down", "Left", "Right", "N", "Return", "Return", "Tab"];
    static readonly string[] placesWithScreens = ["MainGarage", "MainStore", "MainTournamentRewarding"];
    static readonly (int Width, int Height)[] sizes = [(1920, 1080), (1024, 768), (2520, 1080), (1024, 576)];

    readonly Random chance = new(seed);

    /// <summary>Presses by state.</summary>
    public SortedDictionary<string, int> Visits { get; } = [];

    bool IsHome => player.State.StartsWith("MainGarage/Home Menu", StringComparison.Ordinal);

    /// <summary>Fails at an error in the log, in a dead end, and when the screen does not say what the backend knows.</summary>
    public void Play(int presses)
    {
        const int pressesBetweenAccounts = 500;

        player.Connection.Chance = new Random(seed);
        var (place, since, lastHome, lastAccount) = ("", 0, 0, 0);
        for (var i = 0; i < presses; i++)
        {
            if (chance.Next(PressesBetweenWaysHome) == 0)
                GoBackHome(i);
            else
                DoAnything();
            if (player.Game.HasQuit)
                player.StartAgain(TimeSpan.FromHours(30 * chance.NextDouble()));
            Visits[player.State] = Visits.GetValueOrDefault(player.State) + 1;
            if (player.Place != place)
                (place, since) = (player.Place, i);
            if (IsHome)
                lastHome = i;
            if (player.Faults.Count > 0 || i - since > Patience || i - lastHome > LongestWayHome)
                player.Fail($"Seed {seed}, press {i}: {(player.Faults.Count > 0 ? "an error" : "a dead end")}");
            if (IsHome && i - lastAccount > pressesBetweenAccounts && Settles())
            {
                lastAccount = i;
                CompareAccounts();
            }
        }

        // What lies open is answered first: until then the top bar may hold money back.
        for (var i = 0; !Settles(); i++)
        {
            if (i > LongestWayHome)
                player.Fail($"Seed {seed}: no way home");
            DoAnything();
            if (player.Game.HasQuit)
                player.StartAgain();
        }
        CompareAccounts();
    }

    void GoBackHome(int press)
    {
        const double glance = 1.5;
        var from = player.Place;
        for (var steps = 0; IsAmongScreens && !IsHome; steps++)
        {
            if (steps == MostStepsBack)
                player.Fail($"Seed {seed}, press {press}: \"back\" does not lead home from {from}");
            var wasAsked = IsAsked;
            player.Key("Escape");
            player.Wait(glance);
            // Such as whether to leave a paint that is not paid for.
            if (!wasAsked && IsAsked)
                player.Click("_buttonConfirm");
        }
    }

    bool IsAsked => player.Game.Shows("CharacterQuestionWindow");

    /// <summary>Races and lessons have no way back.</summary>
    bool IsAmongScreens => !player.Game.HasQuit && Managers.Tutorial is { IsFinished.CurrentValue: true }
        && Array.Exists(placesWithScreens, place => player.State.StartsWith(place, StringComparison.Ordinal));

    /// <summary>Left alone, the game comes to rest on the home screen.</summary>
    bool Settles()
    {
        if (!IsHome)
            return false;
        player.Wait(10);
        return IsHome && player.Windows.All(static window => window.Priority is < WindowPriority.AboveTopPanel or >= WindowPriority.Tutorial and not WindowPriority.BackendMessages);
    }

    void CompareAccounts()
    {
        var connection = player.Connection.Chance;
        player.Connection.Chance = null;
        var (shown, real) = (Account.Shown(), Account.OnTheServer(player));
        if (shown != real)
            player.Fail($"Seed {seed}: the screen shows\n{shown}\nand the server has\n{real}");
        player.Connection.Chance = connection;
    }

    void DoAnything()
    {
        // The player gets help in two races of three, or would never get on.
        if (!player.State.StartsWith("MainRace", StringComparison.Ordinal))
            player.DrivesWell = chance.Next(3) > 0;
        else if (player.DrivesWell && RaceSceneController.Instance?.RaceStatus.Value is RaceStatusEnum.CountDown or RaceStatusEnum.InRace)
            player.Wait(3);

        switch (chance.Next(1000))
        {
            case < 650 when player.Reachable() is { Count: > 0 } controls:
                player.Press(controls[chance.Next(controls.Count)], chance.Next(20) == 0 ? 4 : 0);
                break;
            case < 760:
                player.Press(chance.NextSingle(), chance.NextSingle(), 0);
                break;
            case < 890:
                player.Key(keys[chance.Next(keys.Length)]);
                break;
            case < 920:
                player.Pull(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f);
                break;
            case < 940:
                player.Game.Scroll(Platform.Device.ScreenSize * new Vector2(chance.NextSingle(), chance.NextSingle()), chance.Next(-3, 4));
                break;
            case < 945:
                var (width, height) = sizes[chance.Next(sizes.Length)];
                player.Game.Resize(width, height);
                break;
            case < 950:
                player.Game.Focus(false);
                player.Wait(3 * chance.NextDouble());
                player.Game.Focus(true);
                break;
            case < 952:
                player.StartAgain(TimeSpan.FromHours(chance.Next(2) * 30 * chance.NextDouble()));
                break;
            default:
                player.Wait(5 * chance.NextDouble());
                break;
        }
        // Often the player presses again before the game has answered.
        if (chance.Next(4) > 0)
            player.Wait(chance.NextDouble());
    }
}
