using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.Physics;
using Drayline.Profiles;
using Velmora.Utils;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>One tournament a day and tier, driven against recorded races.</summary>
static class TournamentResolvers
{
    /// <summary>Those of a month, in five tiers.</summary>
    const int MostPaidKept = 150;

    /// <summary>Those of two days, in five tiers.</summary>
    const int MostExpiredKept = 10;

    const int NeededStoryRaces = 3;

    /// <summary>Two for each press: enough for somebody who hammers the keys for three minutes.</summary>
    const int MaxReplaySteps = 4000;

    /// <summary>Seconds. Whoever stays in first gear with a trailer needs a third of it.</summary>
    const float LongestRace = 900;

    // A close finish is shown, and worked out, in shorter steps. That makes some thousandths.
    const int TimeToleranceMs = 100;

    // The opponent may have set a better time since the player saw the standings.
    const float SlowestPlayback = 1.05f;

    public static void Register(OperationTable table)
    {
        table["profile_daily_tournament_register"] = (context, args) => Join(context, args.Number("TruckTier"), args.Text("AppVersion"));
        table["profile_daily_tournament_players"] = (context, args) => ListPlayers(context, Find(context, args));
        table["profile_daily_tournament_race_start"] = (context, args) =>
            Start(context, FindToRace(context, args), args.Text("TruckConfigKey"), args.Text("OpponentID"));
        table["profile_daily_tournament_race_finish"] = (context, args) => Finish(
            context, FindToRace(context, args), args.Text("TruckConfigKey"), args.Text("TruckVisuals"), args.Text("Replay"), RaceReport.Read(args));
        table["profile_daily_tournament_get_reward"] = (context, args) => Reward(context, Find(context, args));
        table["profile_player_info"] = (context, args) => Describe(context, args.Text("PlayerID"));
    }

    /// <summary>The same for all players.</summary>
    public static List<DailyTournamentInfoServerData> Today(RequestContext context) =>
        [.. context.Rows.DailyTournamentsRewards.Select(row => row.Tier).Distinct().Select(tier => TournamentSchedule.Announce(context, tier))];

    /// <summary>An entry that has won nothing ends with its tournament, so that the player sees the next one.</summary>
    public static void DropEnded(RequestContext context)
    {
        var (entries, player) = (context.Profile.DailyTournaments, context.Player);
        entries.AddRange([.. player.EarlyTournaments, .. player.ExpiredTournaments]);
        // The game shows the first of a tier: the one whose prize ends first.
        entries.Sort(static (one, other) => one.StartTime.CompareTo(other.StartTime));
        // One that was entered while the clock was ahead would stand in the way of today's.
        player.EarlyTournaments = entries.FindAll(entry => !context.IsReached(entry.StartTime));
        entries.RemoveAll(player.EarlyTournaments.Contains);
        // The clock may be ahead only now: then the prize still waits when it is put right.
        player.ExpiredTournaments = [.. entries.Where(entry => context.Now >= entry.ExpireTime && entry.Time > 0 && !IsPaid(context, entry.ID))
            .OrderBy(static entry => entry.ExpireTime).TakeLast(MostExpiredKept)];
        entries.RemoveAll(entry => context.Now >= entry.ExpireTime || (entry.Time == 0 && context.Now >= entry.FinishTime));
        // It goes on when the clock was ahead and has been put right.
        foreach (var entry in entries.FindAll(entry => entry.Rewarded != (context.Now >= entry.FinishTime)
            && !IsPaid(context, entry.ID) && PrizeOf(context, entry).Prize is null))
            Change(context, entry with { Rewarded = !entry.Rewarded });
    }

    /// <summary>Trucks of the tier that are named, or of a named brand when none is.</summary>
    public static bool Allows(RequestContext context, DailyTournamentServerData tournament, string configKey)
    {
        var row = context.Economy.Truck(configKey);
        return (int)row.Tier == tournament.Tier
            && (tournament.ConfigKey is { Count: > 0 } keys ? keys.Contains(configKey) : tournament.Brand!.Contains(row.Brand));
    }

    static bool IsPaid(RequestContext context, string? id) => context.Player.PaidTournaments.Contains(id!);

    static string IdOf(DailyTournamentInfoServerData tournament) => $"{tournament.StartTime}-{tournament.Tier}";

    static Profile Join(RequestContext context, int tier, string version)
    {
        if (version != GameVersion.Number)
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
            Version = GameVersion.Number,
            // While the clock was ahead.
            Rewarded = IsPaid(context, IdOf(open)),
        };
        // Others' prizes may wait too, should the clock be a day or two ahead.
        context.Services.Results.DropEnded(context.Now - 3 * RequestContext.DaySeconds, kept: context.Player.ExpiredTournaments.Select(static own => own.ID!));
        if (context.Services.Results.Find(tournament.ID, context.Profile.ID, context.Profile.ID) is { } own)
            tournament = tournament with { Time = own.TimeMs, TruckVisuals = own.Look };
        else if (!tournament.Rewarded)
            DriveRivals(context, tournament);
        context.Profile.DailyTournaments.Add(tournament);
        return context.Profile;
    }

    static void DriveRivals(RequestContext context, DailyTournamentServerData tournament)
    {
        var maker = new RivalMaker(context, tournament);
        foreach (var result in maker.Drive(context.Economy.Rivals.Take(context.Settings.Tournament.Rivals)))
            context.Services.Results.Keep(tournament.ID!, result, context.Now, tournament.ExpireTime, meets: context.Profile.ID);
    }

    static DailyTournamentServerData Find(RequestContext context, Arguments args)
    {
        var id = args.Text("TournamentID");
        var entries = EntriesWith(context, id);
        var index = entries.FindIndex(own => own.ID == id);
        if (index < 0)
            throw Today(context).Exists(open => IdOf(open) == id)
                ? new Refusal("PlayerNotFoundInDailyTournamentException", "No player found for daily tournament")
                : NotFound();
        return entries[index];
    }

    /// <summary>Whoever entered it before an update still sees the standings and takes the prize.</summary>
    static DailyTournamentServerData FindToRace(RequestContext context, Arguments args) =>
        Find(context, args) is var tournament && tournament.Version == GameVersion.Number
            ? tournament
            : throw new Refusal("DailyTournamentWrongAppVersionException", "This tournament was entered with another version of the game.");

    /// <summary>A race ends well also when the clock is put right in the middle of it.</summary>
    static List<DailyTournamentServerData> EntriesWith(RequestContext context, string? id) =>
        context.Player.EarlyTournaments.Exists(own => own.ID == id) ? context.Player.EarlyTournaments : context.Profile.DailyTournaments;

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
        RaceResolvers.Finish(context, RaceKind.Tournament, RaceId(tournament, truckKey), report, canBe: _ => true, race =>
        {
            if (context.Now >= tournament.FinishTime)
                throw new Refusal("DailyTournamentIsOverException", "Race could not be finished. Tournament is over");
            var truck = TruckLook.Find(look, context.Trucks.Where(own => own.ConfigKey == truckKey && own.IsHere()))
                ?? throw Refusal.OutOfStep("the raced truck is not the player's");
            var driven = ReadReplay(replay);
            CheckTime(context, tournament, truck, driven, report.TimeMs);

            if (tournament.Time == 0 || report.TimeMs < tournament.Time)
            {
                // Other players get what is written here from the checked race and the stored truck, never the client's texts.
                var result = new RaceResult(context.Profile.ID, report.TimeMs, context.Profile.Nickname, context.Profile.Avatar,
                    truckKey, driven.ToCompessedBase64(), TruckLook.Write(truck, decal => LookResolvers.IsSound(context, decal)));
                context.Services.Results.Keep(tournament.ID!, result, context.Now, tournament.ExpireTime);
                Change(context, tournament with { Time = report.TimeMs, TruckVisuals = result.Look });
            }
            RaceResolvers.KeepBestTime(context, tournament.Distance, report.TimeMs);
            return RaceResolvers.Pay(context, (CarTierEnum)tournament.Tier, report with { Win = IsWin(race, report) }, cash: 0);
        });

    /// <summary>A win that is slower than the recorded race may be one over a substitute: it is not refused, but not paid as a win.</summary>
    static bool IsWin(OpenRace race, RaceReport report) =>
        report.Win && (race.OpponentMs == 0 || report.TimeMs <= race.OpponentMs * SlowestPlayback);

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
        var race = context.Services.Trucks.RaceOf(truck, tournament);
        if (race.TimeOf(replay, MathF.Min(timeMs / 1000f + 1, LongestRace)) is not { } driven || timeMs < driven - TimeToleranceMs)
            throw Refusal.OutOfStep("the recorded race does not take this time");
    }

    static void Change(RequestContext context, DailyTournamentServerData tournament)
    {
        var own = EntriesWith(context, tournament.ID);
        own[own.FindIndex(row => row.ID == tournament.ID)] = tournament;
    }

    /// <returns>The place is counted from 0, and is -1 without a result.</returns>
    static (int Place, DailyTournamentPositionReward? Prize) PrizeOf(RequestContext context, DailyTournamentServerData tournament)
    {
        var place = context.Services.Results.PlaceOf(tournament.ID!, context.Profile.ID);
        return (place, place < 0 ? null : context.Rows.DailyTournamentsRewards.Find(row => (int)row.Tier == tournament.Tier && place < row.Position)?.Reward);
    }

    static Gain Reward(RequestContext context, DailyTournamentServerData tournament)
    {
        var (place, prize) = PrizeOf(context, tournament);
        if (!context.IsReached(tournament.FinishTime) || place < 0)
            throw new Refusal("DailyTournamentRewardNotAvailableException", "This tournament has no reward to take.");
        if (tournament.Rewarded && prize is not null)
            throw new Refusal("DailyTournamentRewardAlreadyGivenException", "The reward was taken already.");

        Change(context, tournament with { Rewarded = true });
        if (prize is null)
            return new Gain(context.Profile, new ChestContains());
        context.Player.PaidTournaments = [.. context.Player.PaidTournaments.Append(tournament.ID!).TakeLast(MostPaidKept)];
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
