/*
 * Registers operations that change documents or the caller's player outside the rules of the game.
 * Each is wrapped by ForDevelopers, so it stands in the table of every backend but is refused
 * without DeveloperMode. Upload swaps a document for the whole backend, while Modify and
 * GiveAllTrucks change the player held by the RequestContext and return its profile; saving is
 * left to the caller.
 */
using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Short cuts for developers.</summary>
static class AdminResolvers
{
    public static void Register(OperationTable table)
    {
        table["admin_dev_config_upload"] = ForDevelopers((context, args) => Upload(context, args.Text("Name"), args.Text("Config")));
        table["admin_profile_modify"] = ForDevelopers((context, args) => Modify(context, args.Record("Profile")));
        table["admin_profile_all_trucks"] = ForDevelopers((context, _) => GiveAllTrucks(context));
    }

    /// <summary>
    /// The option is checked at each call, because the table is built once, without knowing any
    /// options.
    /// </summary>
    static Operation ForDevelopers(Operation operation) => (context, args) => context.Services.Options.DeveloperMode
        ? operation(context, args)
        : throw new Refusal("Unauthorized", "This needs a developer's access.");

    static string Upload(RequestContext context, string name, string config)
    {
        try
        {
            // The trucks are read again only once the new document is in place; if Replace throws,
            // that step is skipped.
            context.Services.Files.Replace(name, config);
            context.Services.RereadTrucks();
            return "OK";
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException)
        {
            throw Refusal.OutOfStep("the document does not unpack");
        }
    }

    static Profile Modify(RequestContext context, Arguments change)
    {
        var profile = context.Profile;
        // An absent field keeps its present value, and a negative one becomes 0: with 850 gold, no
        // "Gold" leaves 850 and -5 gives 0.
        int Amount(string name, int now) => Math.Max(0, change.NumberOrNone(name) ?? now);

        profile.Gold = Amount("Gold", profile.Gold);
        profile.Silver = Amount("Silver", profile.Silver);
        if (change.Has("fuel"))
            (profile.Fuel.Count, profile.Fuel.Next) = (Amount("fuel", 0), context.Now + context.Rows.Fuel.FuelDeltaTime);
        profile.Exp = Amount("Exp", profile.Exp);
        profile.RankRewarded = Amount("RankRewarded", profile.RankRewarded);
        // RequestContext.Attach refuses versions above Player.CurrentVersion, so a player saved
        // with 2 here can't be loaded by the next request.
        context.Player.Version = change.NumberOrNone("version") ?? context.Player.Version;
        if (change.Has("FacebookID"))
            profile.FacebookID = change.Text("FacebookID");
        if (change.Flag("ClearOffers"))
            profile.Offers.Clear();
        foreach (var item in change.Records("Items"))
        {
            // The request names the total wanted, but AddPart takes the difference: with 3 in
            // stock, a Count of 5 adds 2 and a Count of 1 adds -2.
            var have = profile.Items.Find(shelf => shelf.ItemId == item.Text("ItemId"))?.Count ?? 0;
            Wallet.AddPart(profile, context.Economy.Part(item.Text("ItemId")).ItemId, item.Number("Count") - have);
        }
        // The day is an index into the list: with 7 rewards, 9 becomes 6.
        if (change.NumberOrNone("daily_reward_day") is { } rewardDay)
            (profile.DailyReward.DayIndex, profile.DailyReward.Available) = (Math.Clamp(rewardDay, 0, profile.DailyReward.List.Count - 1), true);
        if (change.NumberOrNone("high_stakes_reward_day") is { } raceDay)
        {
            // Kept as a distance from today: on day 20000, a wish for 20003 stores 3.
            context.Player.DailyRaceShift = raceDay - context.Today;
            DailyRaceResolvers.Renew(context);
            profile.HighStakes.Available = true;
        }

        if (change.Has("story"))
            WinStoryUpTo(context, change.Text("story"));
        for (var tier = CarTierEnum.TIER_1; tier <= CarTierEnum.TIER_4; tier++)
        {
            // The text names the last race won, so the ladder moves to the one after it; missing
            // or empty texts leave the tier alone.
            if (change.Text($"ladder_{(int)tier}") is { Length: > 0 } uid)
                Career.ProgressOf(context, tier).LadderUID = Next(Career.Ladder(context, tier), uid);
        }
        return profile;
    }

    /// <summary>The race and all before it are won, those after it are open again.</summary>
    static void WinStoryUpTo(RequestContext context, string uid)
    {
        // Looked up before the loop, so an unknown race leaves the story progress untouched.
        var won = context.Rows.Story.Find(race => race.UID == uid) ?? throw Documents.EconomyCatalog.Missing("Story", uid);
        foreach (var progress in context.Profile.Progress)
        {
            var races = Career.Story(context, progress.Tier);
            // Null marks a finished tier. For a race of TIER_2, TIER_1 gets null, TIER_2 the race
            // after it and TIER_3 its own first race.
            progress.StoryUID = progress.Tier < won.Tier ? null : progress.Tier == won.Tier ? Next(races, uid) : races.FirstOrDefault()?.UID;
        }
    }

    /// <summary>
    /// After the last race the index is past the end, which gives null. An unknown uid gives -1 + 1
    /// = 0, the first race.
    /// </summary>
    static string? Next(List<RaceConfigServerData> races, string uid) => races.ElementAtOrDefault(races.FindIndex(race => race.UID == uid) + 1)?.UID;

    static Profile GiveAllTrucks(RequestContext context)
    {
        var missing = context.Rows.ShopTrucks.Where(row => !context.Profile.Trucks.Exists(own => own.ConfigKey == row.ConfigKey));
        // The spread runs the lazy query to its end before Give changes the profile that the query
        // reads.
        Wallet.Give(context, new ChestContains { Trucks = [.. missing.Select(row => GarageResolvers.NewTruck(row.ConfigKey, row.PrefabName, row.Stars))] });
        return context.Profile;
    }
}
