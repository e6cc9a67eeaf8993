/*
 * Sums up a player in a nickname and plain numbers, so that the answer needs no whole Profile.
 */
namespace Drayline.LocalBackend.Players;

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
