/*
 * Breaks the pay of a race into its parts; OpenRace keeps a copy for a repeated answer.
 */
namespace Drayline.LocalBackend.Players;

sealed record RaceReward(int RacePrize, int PerfectStart, int PerfectShifts, int GoodShifts, int Exp);
