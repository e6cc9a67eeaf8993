using Drayline.Core;
using Velmora.Engine;

namespace Drayline.Fixtures;

// The days: what waits each morning, what is done once, and how it ends.
partial class LifePlayer
{
    /// <summary>In which a tank fills.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    static readonly TimeSpan Morning = TimeSpan.FromHours(8);

    public int RacesADay { get; init; } = 12;

    public int Days { get; private set; }

    /// <summary>From one morning to the next. Fails at an error, at a refusal, and when the backend has anything else than the screen.</summary>
    public void LiveADay()
    {
        Days++;
        var racesBefore = Races;
        // Sleep brings new courage.
        defeats.Clear();
        TakePresents();
        FitParts();
        if (Me.DailyRaceModel is { IsUnlocked.CurrentValue: true, IsAvailable.CurrentValue: true })
            RaceOfTheDay();
        while (Races - racesBefore < RacesADay && !HasWonAll)
        {
            Shop();
            // A tank lasts for a few races, then there is something else to do.
            if (Me.Fuel.CurrentValue < 3 || ChooseRace() is null)
                Sleep(Pause);
            else
                Race();
        }
        TakeChallenges();
        TrySomethingNew();
        CompareAccounts();
        tell($"day {Days,2}: {Races,3} races, {Wins,3} won, {Tier.Tier} race {Tier.CareerLevels.Count(static race => race.IsCompleted.Value)}, "
            + $"{Me.Silver.Value,7} cash, {Me.Gold.Value,4} gold, {Seen.Count} of {Seen.All} states and windows");
        Sleep(TimeSpan.FromDays(1) + Morning - Platform.Clock.Now.TimeOfDay);
    }

    void TakePresents()
    {
        if (Me.DailyRewardModel.Available.CurrentValue)
            Errand("_buttonDailyReward", "_buttonClaimReward");
        if (Me.SecondsToNextFreeChest.CurrentValue < 1)
            Errand("_buttonChests", "tabChest", "_buttonOpenForFree");
        while (player.Find("_buttonMail") is not null)
            Errand("_buttonMail", "MailWindow/_buttonCollect");
    }

    void FitParts()
    {
        const int perDay = 3;
        for (var parts = 0; parts < perDay && FittablePart is { } part; parts++)
            Errand("_buttonUpgrades", $"_types/{part.Component}", $"_stages/{part.Component}/{part.Place}/_button", "PartSetupWindow/_doImport");
    }

    void TakeChallenges()
    {
        if (!Managers.Profiles.Current!.DailyQuests.Exists(static quest => quest is { Completed: true, Rewarded: false }))
            return;
        Press("_buttonChallenge");
        player.Wait(1);
        for (; TryPress("_takeRewardButton"); player.Wait(2))
            Go("the challenges", () => Shows("ChallengesWindow") && !Shows("CharacterChestCollectWindow"), key: null);
        ComeHome();
    }

    /// <summary>From the home screen and back.</summary>
    void Errand(params ReadOnlySpan<string> buttons)
    {
        Press(buttons);
        player.Wait(1);
        ComeHome();
    }

    void CompareAccounts()
    {
        player.Wait(5);
        ComeHome();
        var (shown, kept) = (Account.Shown(), Account.OnTheServer(player));
        if (shown != kept)
            player.Fail($"On day {Days} the screen shows\n{shown}\nand the server has\n{kept}");
        if (player.Faults.Count > 0)
            player.Fail($"There were errors on day {Days}");
    }
}
