/*
 * Shapes the answers of operations that return more than a bare profile. Several records carry the
 * whole Profile beside what the operation produced, so the client gets both at once; RaceEnd nests
 * a RaceReward, and Roll nests a RollState.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

// What operations answer besides the profile, in the words of the schema.

sealed record Link(string IdentityId, string Token, bool AlreadyLinked);

sealed record Gain(Profile Profile, ChestContains Contains);

sealed record RaceBegin(Profile Profile, string Replay);

/// <summary>
/// OpenRace keeps this too, so it is saved with the player: after a member is renamed, the amount
/// under its old name is no longer read.
/// </summary>
sealed record RaceReward(int RacePrize, int PerfectStart, int PerfectShifts, int GoodShifts, int Exp);

sealed record RaceEnd(Profile Profile, RaceReward Reward, ChestContains Contains);

sealed record NewLetter(Profile Profile, MailBoxMessageServerData Message);

sealed record Opponent(string UserID, int Time, string Nickname, Avatar Avatar, string TruckVisuals);

sealed record PlayerInfo(
    string Nickname,
    int TrucksNum,
    int UniqueTrucksNum,
    int RegisteredSince,
    int TimeQuarterMileMs,
    int TimeEighthMileMs,
    int RacesWon,
    int RacesLost,
    int DailyTournamentCupsGolden,
    int DailyTournamentCupsSilver,
    int DailyTournamentCupsBronze,
    int RankRewarded,
    int Exp);

sealed record Roll(Profile Profile, ChestContains Contains, RollState Params);

sealed record RollState(
    IReadOnlyList<int> Slots, List<PossibleReward> NewPrizes, List<RouletteGuaranteedPrize> NewGuaranteedPrizes, int AdNext, int Chips);
