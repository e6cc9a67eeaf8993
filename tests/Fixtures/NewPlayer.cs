namespace Drayline.Fixtures;

/// <summary>
/// A player who has never seen the game: presses what leads to the goal, else what is on the screen, and drives as well as told
/// when to shift.
/// </summary>
public sealed class NewPlayer(IPlayedGame game)
{
    /// <summary>Looks at the screen without anything to do, after which the player gives up.</summary>
    const int Patience = 150;

    /// <summary>Looks of any kind; a race takes some hundred.</summary>
    const int Longest = 2500;

    /// <summary>What lies nearer to the border of the window cannot be pressed well.</summary>
    const float Edge = 0.02f;

    // These lie over everything else.
    static readonly string[] interruptions =
    [
        "_buttonOk", "_okButton", "_tapToContinue", "_buttonCollect", "_buttonConfirm", "_buttonContinue", "_buttonYes", "_buttonHideForever",
    ];

    const string ChestOpened = "chest opened";

    /// <summary>While somebody learns, only one of them is open.</summary>
    static readonly string[] DoorsOfLessons = ["_buttonRace", "_buttonUpgrades", "_buttonChests", "_buttonDailyReward"];

    static readonly string[] waysBack = ["_skipPanel", "_garageButton", "_closeButton", "_buttonClose", "_buttonBack"];

    readonly Queue<string> diary = [];
    readonly HashSet<string> dead = [], pressed = [];
    (string Button, string State) last;
    int shifts, hesitation, vain;

    /// <summary>What the player did last.</summary>
    public string Diary => string.Join('\n', diary);

    /// <param name="wanted">Names of buttons, the most wanted first.</param>
    public void Play(string what, Func<RemoteTestLines, bool> until, params string[] wanted)
    {
        Note($"--- {what}");
        pressed.Clear();
        var idle = 0;
        for (var looks = 0; !until(game.Lines); looks++)
        {
            if (looks > Longest)
                game.Fail($"{what}: no end of it in {game.Lines.State}\n{Diary}");
            if (IsDriving)
            {
                Drive();
                continue;
            }
            if (Choose(wanted) is { } button)
            {
                idle = 0;
                // What was pressed in vain is out of reach, under a hint for example.
                vain = button == last.Button && game.Lines.State == last.State ? vain + 1 : 0;
                last = (button, game.Lines.State);
                if (vain > 2)
                {
                    dead.Add(button);
                    vain = 0;
                }
                else if (vain == 0 && dead.Count > 0)
                    dead.Clear();
                Press(button);
                // The lines tell of changes only after two seconds.
                game.Wait(1.7);
            }
            else if (++idle > Patience)
                game.Fail($"{what}: nothing leads on from {game.Lines.State}; there are {string.Join(", ", game.Lines.Buttons.Keys)}\n{Diary}");
            else if (idle % 4 == 0)
            {
                // Perhaps a tap anywhere is what it waits for, and then all is worth another try.
                Note("taps");
                game.Press(0.5f, 0.55f, 0.1);
                dead.Clear();
            }
            game.Wait(0.5);
        }
    }

    /// <summary>From the first start until every door of the home screen is open.</summary>
    /// <returns>The player's account of it.</returns>
    public List<string> PlayTheFirstEvening(int mostSteps = 10)
    {
        PlayTheFirstRace();
        Play("the first truck", static lines => IsHome(lines) && lines.Buttons.ContainsKey("_buttonRace"), "_buttonBuyForGold", "_buttonTrucksStore");
        List<string> story = [];
        while (!game.Lines.Buttons.ContainsKey("_buttonGarageCollection"))
        {
            if (story.Count > mostSteps)
                game.Fail($"There is no end of learning: {string.Join(", ", story)}\n{Diary}");
            story.Add(DoorsOfLessons.FirstOrDefault(game.Lines.Buttons.ContainsKey) switch
            {
                "_buttonRace" => Race(),
                "_buttonUpgrades" => story.Contains(ChestOpened) ? FitPart() : BuyNitrous(),
                "_buttonChests" => OpenFreeChest(),
                _ => TakePresent(),
            });
            Play("a look around", static lines => IsHome(lines) && DoorsOfLessons.Any(lines.Buttons.ContainsKey));
            // Until the lines have told of every door.
            game.Wait(0.5);
        }
        return story;
    }

    /// <summary>It comes by itself, before anything else of the game.</summary>
    public void PlayTheFirstRace() => Play("the first race", IsHome);

    /// <summary>The next race of the career, or a series race when there is no other.</summary>
    public string Race()
    {
        const string career = "Start TIER_1 Career Race Button";

        Play("to a race", static lines => lines.State.StartsWith("MainRace/", StringComparison.Ordinal),
            "buttonStartRace", "_buttonRaceAnyway", career, "Start TIER_1 Series Race Button", "_buttonRace");
        var kind = pressed.Contains(career) ? "career" : "series";
        Play("the race and the way home", IsHome);
        return $"{kind} {(game.Lines.HasWon == true ? "won" : "lost")}";
    }

    /// <summary>From a later start to the home screen with all its doors.</summary>
    public void ComeBack() => Play("coming back", static lines => IsHome(lines) && lines.Buttons.ContainsKey("_buttonGarageCollection"));

    string BuyNitrous()
    {
        // The hint lets nothing else through, and once the bottle is bought it leads home.
        Play("nitrous", lines => IsHome(lines) && pressed.Contains("_buttonBuyForGold"), "_buttonBuyForGold", "_buttonUpgrades");
        return "nitrous bought";
    }

    string FitPart()
    {
        Play("the first part", _ => pressed.Contains("_doImport"), "_doImport", "NITROUS Uncommon Slot Button", "_buttonUpgrades");
        Play("the way home with it", IsHome, "_doImport");
        return "part fitted";
    }

    string OpenFreeChest()
    {
        Play("the free chest", static lines => IsHome(lines) && lines.Buttons.ContainsKey("_buttonUpgrades"), "_buttonOpenForFree", "_buttonChests");
        return ChestOpened;
    }

    string TakePresent()
    {
        Play("the first present", static lines => IsHome(lines) && lines.Buttons.ContainsKey("_buttonGarageCollection"), "_buttonClaimReward", "_buttonDailyReward");
        return "present taken";
    }

    static bool IsHome(RemoteTestLines lines) => lines.State.StartsWith("MainGarage/Home Menu", StringComparison.Ordinal);

    string? Choose(string[] wanted)
    {
        var buttons = game.Lines.Buttons.Keys;
        return interruptions.Concat(wanted).Concat(waysBack)
            .Select(wish => buttons.FirstOrDefault(name => name == wish && !dead.Contains(name)))
            .FirstOrDefault(static found => found != null);
    }

    void Press(string button, double seconds = 0.1)
    {
        if (!game.Lines.Buttons.TryGetValue(button, out var place))
            return;
        if (place is { X: < Edge or > 1 - Edge } or { Y: < Edge or > 1 - Edge })
        {
            Note($"pulls {button} here");
            game.Pull(Math.Clamp(0.5f - place.X, -0.4f, 0.4f), Math.Clamp(0.5f - place.Y, -0.4f, 0.4f));
            return;
        }
        Note(button);
        pressed.Add(button);
        game.Press(place.X, place.Y, seconds);
    }

    void Note(string what)
    {
        diary.Enqueue($"{game.Lines.State}: {what}");
        if (diary.Count > 30)
            diary.Dequeue();
    }

    bool IsDriving => game.Lines.State is var state && state.StartsWith("MainRace/", StringComparison.Ordinal) && !state.Contains("Aftermath");

    void Drive()
    {
        switch (game.Lines.State.Split('/')[^1])
        {
            case "PreviewRace":
                // Escape would pause the race if the preview has just ended.
                game.Key("Return");
                game.Wait(1);
                break;
            case "PreCountDown" or "CountDown" when game.Lines.Buttons.ContainsKey("_throttleButton"):
                // With the foot always down the wheels would spin.
                Press("_throttleButton");
                game.Wait(0.6);
                (shifts, hesitation) = (game.Lines.ShiftMoments, 0);
                break;
            case "InRace":
                // Without a word for some seconds, or with a hint over the button, the player shifts as well.
                if (game.Lines.ShiftMoments is var moments && moments > shifts || ++hesitation > 100)
                {
                    // Two presses in a moment count as one.
                    game.Key("Up");
                    game.Wait(0.3);
                    hesitation = 0;
                }
                else if (hesitation % 20 == 10 && game.Lines.Buttons.ContainsKey("_nitrousButton"))
                    game.Key("n");
                shifts = moments;
                game.Wait(0.05);
                break;
            default:
                if (Choose([]) is { } button)
                    Press(button);
                game.Wait(0.3);
                break;
        }
    }
}
