/*
 * Travels inside Roll as its Params, with the slots, prizes and counters.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record RollState(
    IReadOnlyList<int> Slots, List<PossibleReward> NewPrizes, List<RouletteGuaranteedPrize> NewGuaranteedPrizes, int AdNext, int Chips);
