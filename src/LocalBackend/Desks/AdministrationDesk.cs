/*
 * Lets a developer replace a config document, set values in the own profile, or receive the shop's
 * trucks. Open enters the three operations in the table, each wrapped by ForDevelopers, which
 * refuses them outside developer mode. Modify changes only what the request names and works
 * directly on the visit's profile and player. Story and ladder progress is stored as the next race
 * to win, so WinStoryUpTo and Next turn the last race won into the one after it.
 */
using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Short cuts for developers.</summary>
static class AdministrationDesk
{
    public static void Open(OperationTable table)
    {
        table["admin_dev_config_upload"] = ForDevelopers((visit, ask) => Upload(visit, ask.Text("Name"), ask.Text("Config")));
        table["admin_profile_modify"] = ForDevelopers((visit, ask) => Modify(visit, ask.Record("Profile")));
        table["admin_profile_all_trucks"] = ForDevelopers((visit, _) => GiveAllTrucks(visit));
    }

    /// <summary>
    /// The mode is looked up at each call and not when the table is filled.
    /// </summary>
    static Operation ForDevelopers(Operation operation) => (visit, ask) => visit.Parts.Options.DeveloperMode
        ? operation(visit, ask)
        : throw new Refusal("Unauthorized", "This needs a developer's access.");

    static string Upload(Visit visit, string name, string config)
    {
        try
        {
            visit.Parts.Files.Replace(name, config);
            // Trucks and judge still hold the former document; the new one is unpacked when either
            // is next needed.
            visit.Parts.RereadTrucks();
            return "OK";
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException)
        {
            throw Refusal.OutOfStep("the document does not unpack");
        }
    }

    static Profile Modify(Visit visit, Arguments change)
    {
        var profile = visit.Profile;
        // A value that is not named stays as it is, and a negative one becomes 0: -5 gold gives 0.
        int Amount(string name, int now) => Math.Max(0, change.NumberOrNone(name) ?? now);

        profile.Gold = Amount("Gold", profile.Gold);
        profile.Silver = Amount("Silver", profile.Silver);
        // The wait for the next unit of fuel starts afresh from now.
        if (change.Has("fuel"))
            (profile.Fuel.Count, profile.Fuel.Next) = (Amount("fuel", 0), visit.Now + visit.Rows.Fuel.FuelDeltaTime);
        profile.Exp = Amount("Exp", profile.Exp);
        profile.RankRewarded = Amount("RankRewarded", profile.RankRewarded);
        visit.Player.Version = change.NumberOrNone("version") ?? visit.Player.Version;
        if (change.Has("FacebookID"))
            profile.FacebookID = change.Text("FacebookID");
        if (change.Flag("ClearOffers"))
            profile.Offers.Clear();
        foreach (var item in change.Records("Items"))
        {
            // The request names the count wanted, while AddPart takes a difference: with 3 on the
            // shelf, 5 adds 2 and 1 adds -2.
            var have = profile.Items.Find(shelf => shelf.ItemId == item.Text("ItemId"))?.Count ?? 0;
            Purse.AddPart(profile, visit.Economy.Part(item.Text("ItemId")).ItemId, item.Number("Count") - have);
        }
        // Days count from 0, so with seven rewards a 9 becomes 6.
        if (change.NumberOrNone("daily_reward_day") is { } rewardDay)
            (profile.DailyReward.DayIndex, profile.DailyReward.Available) = (Math.Clamp(rewardDay, 0, profile.DailyReward.List.Count - 1), true);
        if (change.NumberOrNone("high_stakes_reward_day") is { } raceDay)
        {
            // Renew adds the shift to today's number. For day 3 when today is 100 the shift is
            // -97, and 100 - 97 gives 3. Renew opens the race only when the day moves forward, so
            // it is opened by hand below.
            visit.Player.DailyRaceShift = raceDay - visit.Today;
            DailyRaceDesk.Renew(visit);
            profile.HighStakes.Available = true;
        }

        if (change.Has("story"))
            WinStoryUpTo(visit, change.Text("story"));
        for (var tier = CarTierEnum.TIER_1; tier <= CarTierEnum.TIER_4; tier++)
        {
            if (change.Text($"ladder_{(int)tier}") is { Length: > 0 } uid)
                Career.ProgressOf(visit, tier).LadderUID = Next(Career.Ladder(visit, tier), uid);
        }
        return profile;
    }

    /// <summary>The race and all before it are won, those after it are open again.</summary>
    static void WinStoryUpTo(Visit visit, string uid)
    {
        var won = visit.Rows.Story.Find(race => race.UID == uid) ?? throw Documents.EconomyBook.Missing("Story", uid);
        foreach (var progress in visit.Profile.Progress)
        {
            // If the third race of tier 2 is named, tier 1 gets null for all won, tier 2 its
            // fourth race and tier 3 its first.
            var races = Career.Story(visit, progress.Tier);
            progress.StoryUID = progress.Tier < won.Tier ? null : progress.Tier == won.Tier ? Next(races, uid) : races.FirstOrDefault()?.UID;
        }
    }

    /// <summary>
    /// Null after the last race. An unknown id is found at -1, so the first race is returned; the
    /// story checks its id beforehand.
    /// </summary>
    static string? Next(List<RaceConfigServerData> races, string uid) => races.ElementAtOrDefault(races.FindIndex(race => race.UID == uid) + 1)?.UID;

    static Profile GiveAllTrucks(Visit visit)
    {
        var missing = visit.Rows.ShopTrucks.Where(row => !visit.Profile.Trucks.Exists(own => own.ConfigKey == row.ConfigKey));
        Purse.Give(visit, new ChestContains { Trucks = [.. missing.Select(row => GarageDesk.NewTruck(row.ConfigKey, row.PrefabName, row.Stars))] });
        return visit.Profile;
    }
}
