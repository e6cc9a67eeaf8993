using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>One tournament a day and tier, driven against recorded races.</summary>
static class TournamentResolvers
{
    const int NeededStoryRaces = 3;
    const int BrandsOfTournament = 2;
    const string GameVersion = "7.8";
    const int MaxReplaySteps = 2000;

    // The game's trucks roll to their line, which makes some thousandths.
    const int TimeToleranceMs = 100;

    // A recorded race that is driven again starts from other revs.
    const float SlowestPlayback = 1.05f;

    static readonly int[] Distances = [201, 402, 804, 1609];

    public static void Register(OperationTable table)
    {
        table["profile_daily_tournament_register"] = (context, args) => Join(context, args.Number("TruckTier"), args.Text("AppVersion"));
        table["profile_daily_tournament_players"] = (context, args) => ListPlayers(context, Find(context, args));
        table["profile_daily_tournament_race_start"] = (context, args) =>
            Start(context, Find(context, args), args.Text("TruckConfigKey"), args.Text("OpponentID"));
        table["profile_daily_tournament_race_finish"] = (context, args) => Finish(
            context, Find(context, args), args.Text("TruckConfigKey"), args.Text("TruckVisuals"), args.Text("Replay"), RaceReport.Read(args));
        table["profile_daily_tournament_get_reward"] = (context, args) => Reward(context, Find(context, args));
        table["profile_player_info"] = (context, args) => Describe(context, args.Text("PlayerID"));
    }

    /// <summary>The same for all players.</summary>
    public static List<DailyTournamentInfoServerData> Today(RequestContext context) =>
        [.. context.Rows.DailyTournamentsRewards.Select(row => row.Tier).Distinct().Select(tier => Announce(context, tier))];

    public static void DropEnded(RequestContext context) => context.Profile.DailyTournaments.RemoveAll(
        tournament => context.Now >= tournament.ExpireTime || (tournament.Time == 0 && context.Now >= tournament.FinishTime));

    /// <summary>Trucks of the tier that are named, or of a named brand when none is.</summary>
    public static bool Allows(RequestContext context, DailyTournamentServerData tournament, string configKey)
    {
        var row = context.Economy.Truck(configKey);
        return (int)row.Tier == tournament.Tier
            && (tournament.ConfigKey is { Count: > 0 } keys ? keys.Contains(configKey) : tournament.Brand!.Contains(row.Brand));
    }

    static DailyTournamentInfoServerData Announce(RequestContext context, CarTierEnum tier)
    {
        var length = (int)context.Services.Options.TournamentLength.TotalSeconds;
        var start = context.Now / length * length;
        var chance = RequestContext.Chance($"tournament/{start}/{tier}");
        var brands = context.Rows.ShopTrucks
            .Where(row => row.CanBuyForCurrency && context.Economy.Truck(row.ConfigKey).Tier == tier)
            .Select(row => context.Economy.Truck(row.ConfigKey).Brand)
            .Distinct()
            .ToArray();
        chance.Shuffle(brands);
        var scenes = context.Rows.Story.Select(race => race.SceneName).Distinct().ToArray();
        return new DailyTournamentInfoServerData
        {
            Brand = [.. brands.Take(BrandsOfTournament)],
            ConfigKey = [],
            TrailerPrefabName = [],
            Distance = Distances[chance.Next(Distances.Length)],
            SceneName = scenes[chance.Next(scenes.Length)],
            Tier = (int)tier,
            StartTime = start,
            CooldownTime = start + length - Math.Min(context.Settings.Tournament.CooldownSeconds, length / 10),
            FinishTime = start + length,
        };
    }

    static string IdOf(DailyTournamentInfoServerData tournament) => $"{tournament.StartTime}-{tournament.Tier}";

    static Profile Join(RequestContext context, int tier, string version)
    {
        if (version != GameVersion)
            throw new Refusal("DailyTournamentWrongAppVersionException", "This tournament is for another version of the game.");
        if (Today(context).FindAll(row => row.Tier == tier) is not [var open])
            throw NotFound();
        if (context.Profile.DailyTournaments.Exists(own => own.ID == IdOf(open)))
            return context.Profile;
        if (!Career.HasComeTo(context, NeededStoryRaces))
            throw Refusal.OutOfStep("tournaments are still closed");
        if (context.Now >= open.CooldownTime)
            throw new Refusal("DailyTournamentRegisterCooldownException", "It is too late to enter this tournament.");

        var tournament = new DailyTournamentServerData
        {
            Brand = open.Brand,
            ConfigKey = open.ConfigKey,
            TrailerPrefabName = open.TrailerPrefabName,
            Distance = open.Distance,
            StartTime = open.StartTime,
            CooldownTime = open.CooldownTime,
            FinishTime = open.FinishTime,
            SceneName = open.SceneName,
            Tier = open.Tier,
            ID = IdOf(open),
            ExpireTime = open.FinishTime + (open.FinishTime - open.StartTime),
            TruckVisuals = "",
            Version = GameVersion,
        };
        context.Services.Results.DropEnded(context.Now);
        var maker = new RivalMaker(context, tournament);
        foreach (var rival in context.Economy.Rivals.Take(context.Settings.Tournament.Rivals))
            context.Services.Results.Keep(tournament.ID, maker.Drive(rival), context.Now, tournament.ExpireTime, meets: context.Profile.ID);
        context.Profile.DailyTournaments.Add(tournament);
        return context.Profile;
    }

    static DailyTournamentServerData Find(RequestContext context, Arguments args)
    {
        var id = args.Text("TournamentID");
        var index = context.Profile.DailyTournaments.FindIndex(own => own.ID == id);
        if (index < 0)
            throw Today(context).Exists(open => IdOf(open) == id)
                ? new Refusal("PlayerNotFoundInDailyTournamentException", "No player found for daily tournament")
                : NotFound();
        var tournament = context.Profile.DailyTournaments[index];
        return tournament.Version == GameVersion
            ? tournament
            : throw new Refusal("DailyTournamentWrongAppVersionException", "This tournament was entered with another version of the game.");
    }

    static Refusal NotFound() => new("DailyTournamentNotFoundException", "There is no such tournament.");

    static List<Opponent> ListPlayers(RequestContext context, DailyTournamentServerData tournament)
    {
        if (!context.IsReached(tournament.StartTime))
            throw new Refusal("DailyTournamentHasNotBeenStartedException", "The tournament has not begun.");
        return context.Services.Results.Standings(tournament.ID!, context.Profile.ID);
    }

    static RaceBegin Start(RequestContext context, DailyTournamentServerData tournament, string truckKey, string opponent)
    {
        if (context.Now >= tournament.CooldownTime)
            throw new Refusal("DailyTournamentIsOverException", "Race could not be started. Tournament is over");
        if (!Allows(context, tournament, truckKey) || GarageResolvers.ForRace(context, own => own.ConfigKey == truckKey) is not { } truck)
            throw Refusal.OutOfStep("this truck may not take part");
        var other = opponent.Length == 0 ? null : context.Services.Results.Find(tournament.ID!, context.Profile.ID, opponent) ?? throw new Refusal(
            "PlayerNotFoundInDailyTournamentException", "No player found in daily tournament or player had never finished any race");
        var race = RaceResolvers.Start(context, RaceKind.Tournament, RaceId(tournament, truckKey), context.Rows.Globals.DailyTournamentFuel, truck);
        race.OpponentMs = other?.TimeMs ?? 0;
        return new RaceBegin(context.Profile, other?.Replay ?? "");
    }

    static string RaceId(DailyTournamentServerData tournament, string truckKey) => $"{tournament.ID}/{truckKey}";

    static RaceEnd Finish(RequestContext context, DailyTournamentServerData tournament, string truckKey, string look, string replay, RaceReport report) =>
        RaceResolvers.Finish(context, RaceKind.Tournament, RaceId(tournament, truckKey), report, race => CanBe(race, report), race =>
        {
            if (context.Now >= tournament.FinishTime)
                throw new Refusal("DailyTournamentIsOverException", "Race could not be finished. Tournament is over");
            var truck = TruckLook.Find(context, look, context.Trucks.Where(own => own.ConfigKey == truckKey && GarageResolvers.IsHere(own)))
                ?? throw Refusal.OutOfStep("the raced truck is not the player's");
            var driven = ReadReplay(replay);
            CheckTime(context, tournament, truck, driven, report.TimeMs);

            if (tournament.Time == 0 || report.TimeMs < tournament.Time)
            {
                // Other players get what is written here from the checked race and the stored truck, never the client's texts.
                var result = new RaceResult(context.Profile.ID, report.TimeMs, context.Profile.Nickname, context.Profile.Avatar,
                    truckKey, driven.ToCompessedBase64(), TruckLook.Write(truck));
                context.Services.Results.Keep(tournament.ID!, result, context.Now, tournament.ExpireTime);
                Change(context, tournament with { Time = report.TimeMs, TruckVisuals = result.Look });
            }
            RaceResolvers.KeepBestTime(context, tournament.Distance, report.TimeMs);
            return RaceResolvers.Pay(context, (CarTierEnum)tournament.Tier, report, cash: 0);
        });

    static bool CanBe(OpenRace race, RaceReport report) =>
        !report.Win || race.OpponentMs == 0 || report.TimeMs <= race.OpponentMs * SlowestPlayback;

    static Replay ReadReplay(string text)
    {
        try
        {
            return Replay.CreateFromCompessedBase64(text, MaxReplaySteps);
        }
        catch (InvalidDataException)
        {
            throw Refusal.OutOfStep("the recorded race cannot be read");
        }
    }

    /// <summary>Others will race against this replay, so the truck must really be as fast with it as the client says.</summary>
    static void CheckTime(RequestContext context, DailyTournamentServerData tournament, TruckServerData truck, Replay replay, int timeMs)
    {
        var race = new OffscreenRace(context.Services.Trucks.Truck(truck.ConfigKey), context.Services.Trucks.SetupOf(truck), tournament.Distance);
        if (race.TimeOf(replay) is not { } driven || timeMs < driven - TimeToleranceMs)
            throw Refusal.OutOfStep("the recorded race does not take this time");
    }

    static void Change(RequestContext context, DailyTournamentServerData tournament)
    {
        var own = context.Profile.DailyTournaments;
        own[own.FindIndex(row => row.ID == tournament.ID)] = tournament;
    }

    static Gain Reward(RequestContext context, DailyTournamentServerData tournament)
    {
        if (tournament.Rewarded)
            throw new Refusal("DailyTournamentRewardAlreadyGivenException", "The reward was taken already.");
        var place = context.Services.Results.PlaceOf(tournament.ID!, context.Profile.ID);
        var prize = context.Rows.DailyTournamentsRewards.Find(row => (int)row.Tier == tournament.Tier && place < row.Position)?.Reward;
        if (!context.IsReached(tournament.FinishTime) || place < 0 || prize is null)
            throw new Refusal("DailyTournamentRewardNotAvailableException", "This tournament has no reward to take.");

        Change(context, tournament with { Rewarded = true });
        switch (place)
        {
            case 0: context.Player.GoldCups++; break;
            case 1: context.Player.SilverCups++; break;
            case 2: context.Player.BronzeCups++; break;
        }
        return new Gain(context.Profile, Wallet.Give(context, Wallet.Draw(context, context.Draw(), new PossibleReward
        {
            Gold = prize.Gold,
            Silver = prize.Silver,
            uncommon = prize.uncommon,
            rare = prize.rare,
            epic = prize.epic,
        })));
    }

    static PlayerInfo Describe(RequestContext context, string id)
    {
        if (context.Economy.Rivals.Find(rival => rival.Id == id) is { } rival)
            return Describe(context, rival);
        var player = id == context.Profile.ID ? context.Player : context.Services.Players.FindById(id) ?? throw Refusal.OutOfStep("there is no such player");
        var profile = player.Profile;
        var statistics = profile.GameStatistics;
        return new PlayerInfo(profile.Nickname, profile.Trucks.Count, profile.Trucks.DistinctBy(truck => truck.ConfigKey).Count(), profile.Created,
            statistics.TimeQuarterMileMs, statistics.TimeEighthMileMs, statistics.RacesWon, statistics.RacesLost,
            player.GoldCups, player.SilverCups, player.BronzeCups, profile.RankRewarded, profile.Exp);
    }

    /// <summary>A rival's career is made up, but always the same.</summary>
    static PlayerInfo Describe(RequestContext context, Rival rival)
    {
        var chance = RequestContext.Chance(rival.Id);
        var trucks = chance.Next(3, 12);
        var won = chance.Next(100, 900);
        var tier = Career.HighestTier(context);
        var truck = context.Services.Trucks.PerformanceOf(new TruckServerData { ConfigKey = rival.Trucks[tier] });
        var quarterMileMs = (int)(truck.QuarterMileTime * 1000);
        return new PlayerInfo(rival.Name, trucks, trucks - chance.Next(2), context.Profile.Created - chance.Next(30, 300) * RequestContext.DaySeconds,
            quarterMileMs, quarterMileMs * 2 / 3, won, won / 2, chance.Next(9), chance.Next(15), chance.Next(20), won / 30, won * 60);
    }
}
