/*
 * Announces the tournaments of the running period, enters players, and takes their races and
 * rewards. Today works the announcements out from clock and tables, and Register copies one into
 * the profile and fills it with rivals' results. Start and Finish go through RaceDesk with checks
 * of their own, and a better time is put into the shared Results store with its replay. Reward
 * reads the player's place from that store after the finish. Entries in the profile are replaced
 * by changed copies, so every update goes through Change.
 */
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>One tournament a day and tier, driven against recorded races.</summary>
static class TournamentDesk
{
    const int NeededStoryRaces = 3;
    const int BrandsOfTournament = 2;
    /// <summary>
    /// Register and Find both compare with this, so changing it also shuts out entries already in
    /// profiles.
    /// </summary>
    const string GameVersion = "7.8";
    const int MaxReplaySteps = 2000;

    // The game's trucks roll to their line, which makes some thousandths.
    const int TimeToleranceMs = 100;

    // A recorded race that is driven again starts from other revs.
    const float SlowestPlayback = 1.05f;

    static readonly int[] Distances = [201, 402, 804, 1609];

    public static void Open(OperationTable table)
    {
        table["profile_daily_tournament_register"] = (visit, ask) => Register(visit, ask.Number("TruckTier"), ask.Text("AppVersion"));
        table["profile_daily_tournament_players"] = (visit, ask) => ListPlayers(visit, Find(visit, ask));
        table["profile_daily_tournament_race_start"] = (visit, ask) =>
            Start(visit, Find(visit, ask), ask.Text("TruckConfigKey"), ask.Text("OpponentID"));
        table["profile_daily_tournament_race_finish"] = (visit, ask) => Finish(
            visit, Find(visit, ask), ask.Text("TruckConfigKey"), ask.Text("TruckVisuals"), ask.Text("Replay"), RaceReport.Read(ask));
        table["profile_daily_tournament_get_reward"] = (visit, ask) => Reward(visit, Find(visit, ask));
        table["profile_player_info"] = (visit, ask) => Describe(visit, ask.Text("PlayerID"));
    }

    /// <summary>The same for all players.</summary>
    public static List<DailyTournamentInfoServerData> Today(Visit visit) =>
        [.. visit.Rows.DailyTournamentsRewards.Select(row => row.Tier).Distinct().Select(tier => Announce(visit, tier))];

    /// <summary>
    /// An entry without a time goes at the finish, as it can earn nothing. One with a time stays
    /// until ExpireTime, so that its reward can still be taken.
    /// </summary>
    public static void DropEnded(Visit visit) => visit.Profile.DailyTournaments.RemoveAll(
        tournament => visit.Now >= tournament.ExpireTime || (tournament.Time == 0 && visit.Now >= tournament.FinishTime));

    /// <summary>Trucks of the tier that are named, or of a named brand when none is.</summary>
    public static bool Allows(Visit visit, DailyTournamentServerData tournament, string configKey)
    {
        // Brand is read only when ConfigKey is null or empty, so a tournament without keys must
        // carry brands.
        var row = visit.Economy.Truck(configKey);
        return (int)row.Tier == tournament.Tier
            && (tournament.ConfigKey is { Count: > 0 } keys ? keys.Contains(configKey) : tournament.Brand!.Contains(row.Brand));
    }

    static DailyTournamentInfoServerData Announce(Visit visit, CarTierEnum tier)
    {
        var length = (int)visit.Parts.Options.TournamentLength.TotalSeconds;
        // Rounds the clock down to a whole period: with a length of 86400, the time 100000 gives
        // the start 86400. The length must be at least one second, or this divides by zero.
        var start = visit.Now / length * length;
        // The seed holds only start and tier, so all players get the same tournament. Brands,
        // distance and scene are drawn from it in this order; reordering the draws, or the rows
        // they pick from, changes what is announced.
        var chance = Visit.Chance($"tournament/{start}/{tier}");
        var brands = visit.Rows.ShopTrucks
            .Where(row => row.CanBuyForCurrency && visit.Economy.Truck(row.ConfigKey).Tier == tier)
            .Select(row => visit.Economy.Truck(row.ConfigKey).Brand)
            .Distinct()
            .ToArray();
        chance.Shuffle(brands);
        var scenes = visit.Rows.Story.Select(race => race.SceneName).Distinct().ToArray();
        // Entry closes CooldownSeconds before the finish, but never more than a tenth of the
        // length before it: at 3600 seconds, that is 360 at most.
        return new DailyTournamentInfoServerData
        {
            Brand = [.. brands.Take(BrandsOfTournament)],
            ConfigKey = [],
            TrailerPrefabName = [],
            Distance = Distances[chance.Next(Distances.Length)],
            SceneName = scenes[chance.Next(scenes.Length)],
            Tier = (int)tier,
            StartTime = start,
            CooldownTime = start + length - Math.Min(visit.Settings.Tournament.CooldownSeconds, length / 10),
            FinishTime = start + length,
        };
    }

    /// <summary>
    /// The same for every player, for example 86400-2, so their results meet under one ID.
    /// </summary>
    static string IdOf(DailyTournamentInfoServerData tournament) => $"{tournament.StartTime}-{tournament.Tier}";

    static Profile Register(Visit visit, int tier, string version)
    {
        if (version != GameVersion)
            throw new Refusal("DailyTournamentWrongAppVersionException", "This tournament is for another version of the game.");
        // The pattern wants exactly one match; a tier without a tournament ends here.
        if (Today(visit).FindAll(row => row.Tier == tier) is not [var open])
            throw NotFound();
        // Entering twice changes nothing. This comes before the checks of career and time, so a
        // repeated request still succeeds when entry has closed.
        if (visit.Profile.DailyTournaments.Exists(own => own.ID == IdOf(open)))
            return visit.Profile;
        if (!Career.HasComeTo(visit, NeededStoryRaces))
            throw Refusal.OutOfStep("tournaments are still closed");
        if (visit.Now >= open.CooldownTime)
            throw new Refusal("DailyTournamentRegisterCooldownException", "It is too late to enter this tournament.");

        // The profile keeps its own copy, and races and rewards go by that, not by the
        // announcement. It expires one full length after the finish: start 86400 and finish 172800
        // give 259200.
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
        visit.Parts.Results.DropEnded(visit.Now);
        var maker = new RivalMaker(visit, tournament);
        // The rivals' results are stored before the entry is added to the profile. If driving one
        // fails, the player is not entered and can try again.
        foreach (var rival in visit.Economy.Rivals.Take(visit.Settings.Tournament.Rivals))
            visit.Parts.Results.Keep(tournament.ID, maker.Drive(rival), visit.Now, tournament.ExpireTime, meets: visit.Profile.ID);
        visit.Profile.DailyTournaments.Add(tournament);
        return visit.Profile;
    }

    static DailyTournamentServerData Find(Visit visit, Arguments ask)
    {
        var id = ask.Text("TournamentID");
        var index = visit.Profile.DailyTournaments.FindIndex(own => own.ID == id);
        // Tells a running tournament that the player has not entered from one that does not exist.
        if (index < 0)
            throw Today(visit).Exists(open => IdOf(open) == id)
                ? new Refusal("PlayerNotFoundInDailyTournamentException", "No player found for daily tournament")
                : NotFound();
        var tournament = visit.Profile.DailyTournaments[index];
        return tournament.Version == GameVersion
            ? tournament
            : throw new Refusal("DailyTournamentWrongAppVersionException", "This tournament was entered with another version of the game.");
    }

    static Refusal NotFound() => new("DailyTournamentNotFoundException", "There is no such tournament.");

    static List<Opponent> ListPlayers(Visit visit, DailyTournamentServerData tournament)
    {
        if (!visit.IsReached(tournament.StartTime))
            throw new Refusal("DailyTournamentHasNotBeenStartedException", "The tournament has not begun.");
        return [.. visit.Parts.Results.Of(tournament.ID!, visit.Profile.ID)
            .Select(result => new Opponent(result.Racer, result.TimeMs, result.Name, result.Avatar, result.Look))];
    }

    static RaceBegin Start(Visit visit, DailyTournamentServerData tournament, string truckKey, string opponent)
    {
        // No race begins after CooldownTime, but Finish accepts one until FinishTime, so a race
        // started just before can still be completed.
        if (visit.Now >= tournament.CooldownTime)
            throw new Refusal("DailyTournamentIsOverException", "Race could not be started. Tournament is over");
        if (!Allows(visit, tournament, truckKey) || GarageDesk.ForRace(visit, own => own.ConfigKey == truckKey) is not { } truck)
            throw Refusal.OutOfStep("this truck may not take part");
        // An empty opponent means driving alone. A named one without a result is refused here,
        // before any fuel is burned.
        var other = opponent.Length == 0 ? null : visit.Parts.Results.Find(tournament.ID!, visit.Profile.ID, opponent) ?? throw new Refusal(
            "PlayerNotFoundInDailyTournamentException", "No player found in daily tournament or player had never finished any race");
        var race = RaceDesk.Start(visit, RaceKind.Tournament, RaceId(tournament, truckKey), visit.Rows.Globals.DailyTournamentFuel, truck);
        // CanBe judges a win against this time; 0 stands for no opponent.
        race.OpponentMs = other?.TimeMs ?? 0;
        return new RaceBegin(visit.Profile, other?.Replay ?? "");
    }

    /// <summary>
    /// The truck is part of the ID, so a race started with one model cannot be finished with
    /// another.
    /// </summary>
    static string RaceId(DailyTournamentServerData tournament, string truckKey) => $"{tournament.ID}/{truckKey}";

    static RaceEnd Finish(Visit visit, DailyTournamentServerData tournament, string truckKey, string look, string replay, RaceReport report) =>
        RaceDesk.Finish(visit, RaceKind.Tournament, RaceId(tournament, truckKey), report, race => CanBe(race, report), race =>
        {
            // This and the checks below throw before anything is stored or paid, so the open race
            // stays unpaid.
            if (visit.Now >= tournament.FinishTime)
                throw new Refusal("DailyTournamentIsOverException", "Race could not be finished. Tournament is over");
            var truck = TruckLook.Find(visit, look, visit.Trucks.Where(own => own.ConfigKey == truckKey && GarageDesk.IsHere(own)))
                ?? throw Refusal.OutOfStep("the raced truck is not the player's");
            // Must come before Keep, which puts the replay where other players meet it.
            CheckTime(visit, tournament, truck, replay, report.TimeMs);

            // Only a first or faster time replaces the stored one. A slower race is still paid and
            // still counts for the statistics.
            if (tournament.Time == 0 || report.TimeMs < tournament.Time)
            {
                visit.Parts.Results.Keep(
                    tournament.ID!,
                    new RaceResult(visit.Profile.ID, report.TimeMs, visit.Profile.Nickname, visit.Profile.Avatar, truckKey, replay, look),
                    visit.Now,
                    tournament.ExpireTime);
                // Changes the entry in the profile only; the local tournament still holds the old
                // time.
                Change(visit, tournament with { Time = report.TimeMs, TruckVisuals = look });
            }
            RaceDesk.KeepBestTime(visit, tournament.Distance, report.TimeMs);
            // No prize money for a single race: a win or loss brings experience and the bonuses
            // for start and shifts.
            return RaceDesk.Pay(visit, (CarTierEnum)tournament.Tier, report, cash: 0);
        });

    /// <summary>
    /// A reported loss passes, and so does a race without an opponent. Against 10000 ms, a win is
    /// believed up to about 10500 ms.
    /// </summary>
    static bool CanBe(OpenRace race, RaceReport report) =>
        !report.Win || race.OpponentMs == 0 || report.TimeMs <= race.OpponentMs * SlowestPlayback;

    /// <summary>Others will race against this replay, so the truck must really be as fast with it as the client says.</summary>
    static void CheckTime(Visit visit, DailyTournamentServerData tournament, TruckServerData truck, string text, int timeMs)
    {
        Replay replay;
        try
        {
            replay = Replay.CreateFromCompessedBase64(text);
        }
        catch (InvalidDataException)
        {
            throw Refusal.OutOfStep("the recorded race cannot be read");
        }
        // Drives the replay again with the player's own truck and its present setup over the
        // tournament's distance.
        var race = new OffscreenRace(visit.Parts.Trucks.Truck(truck.ConfigKey), visit.Parts.Trucks.SetupOf(truck), tournament.Distance);
        // The length is checked first, so an overlong replay is never driven. One that yields no
        // time is refused. The time may be at most the tolerance faster than the one driven here:
        // for 12000 ms, 11900 passes and 11899 does not. A slower one passes.
        if (replay.Steps.Count > MaxReplaySteps || race.TimeOf(replay) is not { } driven || timeMs < driven - TimeToleranceMs)
            throw Refusal.OutOfStep("the recorded race does not take this time");
    }

    static void Change(Visit visit, DailyTournamentServerData tournament)
    {
        var own = visit.Profile.DailyTournaments;
        // The entry must already be in the list, as it is for one that came from Find; otherwise
        // the index is -1 and this throws.
        own[own.FindIndex(row => row.ID == tournament.ID)] = tournament;
    }

    static Gain Reward(Visit visit, DailyTournamentServerData tournament)
    {
        if (tournament.Rewarded)
            throw new Refusal("DailyTournamentRewardAlreadyGivenException", "The reward was taken already.");
        // Counts from 0 and is -1 without a result, so it relies on Results.Of giving the best
        // first.
        var place = visit.Parts.Results.Of(tournament.ID!, visit.Profile.ID).FindIndex(result => result.Racer == visit.Profile.ID);
        // Takes the first row of the tier that reaches the place, so rows must stand in rising
        // order of Position. With rows for 3 and 10, the fourth racer has place 3, misses the
        // first row and gets the second.
        var prize = visit.Rows.DailyTournamentsRewards.Find(row => (int)row.Tier == tournament.Tier && place < row.Position)?.Reward;
        // The check for -1 is needed because -1 is below every positive Position and would have
        // found the best prize.
        if (!visit.IsReached(tournament.FinishTime) || place < 0 || prize is null)
            throw new Refusal("DailyTournamentRewardNotAvailableException", "This tournament has no reward to take.");

        // Marked before the prize is given, so a second request is refused.
        Change(visit, tournament with { Rewarded = true });
        switch (place)
        {
            case 0: visit.Player.GoldCups++; break;
            case 1: visit.Player.SilverCups++; break;
            case 2: visit.Player.BronzeCups++; break;
        }
        return new Gain(visit.Profile, Purse.Give(visit, Purse.Draw(visit, visit.Draw(), new PossibleReward
        {
            Gold = prize.Gold,
            Silver = prize.Silver,
            uncommon = prize.uncommon,
            rare = prize.rare,
            epic = prize.epic,
        })));
    }

    static PlayerInfo Describe(Visit visit, string id)
    {
        if (visit.Economy.Rivals.Find(rival => rival.Id == id) is { } rival)
            return Describe(visit, rival);
        // The caller's own data comes from the visit, so the answer includes what this request has
        // changed.
        var player = id == visit.Profile.ID ? visit.Player : visit.Parts.Players.FindById(id) ?? throw Refusal.OutOfStep("there is no such player");
        var profile = player.Profile;
        var statistics = profile.GameStatistics;
        return new PlayerInfo(profile.Nickname, profile.Trucks.Count, profile.Trucks.DistinctBy(truck => truck.ConfigKey).Count(), profile.Created,
            statistics.TimeQuarterMileMs, statistics.TimeEighthMileMs, statistics.RacesWon, statistics.RacesLost,
            player.GoldCups, player.SilverCups, player.BronzeCups, profile.RankRewarded, profile.Exp);
    }

    /// <summary>A rival's career is made up, but always the same.</summary>
    static PlayerInfo Describe(Visit visit, Rival rival)
    {
        // The rival's ID is the seed, so the order of the draws, down to those in the arguments
        // below, decides the career. Adding one in between changes all that follow.
        var chance = Visit.Chance(rival.Id);
        var trucks = chance.Next(3, 12);
        var won = chance.Next(100, 900);
        // Not fixed by the seed: the truck is the rival's for the asking player's highest tier, so
        // the times differ with who asks. Created is counted back from the asking player's own
        // date.
        var tier = Career.HighestTier(visit);
        var truck = visit.Parts.Trucks.PerformanceOf(new TruckServerData { ConfigKey = rival.Trucks[tier] });
        var quarterMileMs = (int)(truck.QuarterMileTime * 1000);
        return new PlayerInfo(rival.Name, trucks, trucks - chance.Next(2), visit.Profile.Created - chance.Next(30, 300) * Visit.DaySeconds,
            quarterMileMs, quarterMileMs * 2 / 3, won, won / 2, chance.Next(9), chance.Next(15), chance.Next(20), won / 30, won * 60);
    }
}
