/*
 * Chooses a pair of particle colours for a reward type, a car tier or a plain colour. Reward types
 * share a few fixed pairs, while a tier is first turned into its colour and then takes the same
 * path as a plain colour. The pair also works out how its colours fade over a particle's life.
 */
using Drayline.Config;
using Velmora.Engine.Maths;

namespace Drayline.UI;

/// <summary>The colours in which rewards burst.</summary>
public static class RewardParticlesConstants
{
    public sealed record Colors(Colour StreachedParticlesColor, Colour SphereParticlesColor)
    {
        /// <param name="life">0 to 1. A particle is opaque for the first half, and fades in the second.</param>
        public Colour StreachedParticlesGradient(float life) => Faded(StreachedParticlesColor, life);
        /// <summary>Nothing in the game uses it today.</summary>
        public Colour SphereParticlesGradient(float life) => Faded(SphereParticlesColor, life);

        /// <summary>
        /// The clamp holds the first half opaque: life 0.25 gives 1.5, cut to 1, while 0.75 gives
        /// 0.5 and 1 gives 0.
        /// </summary>
        static Colour Faded(Colour colour, float life) => colour.WithAlpha(Math.Clamp(2 - 2 * life, 0, 1));
    }

    static readonly Colors _default = new(Colour.White, Colour.White);
    static readonly Colors _orange = new(new(0.98f, 0.81f, 0.47f), new(0.98f, 0.82f, 0.47f));
    static readonly Colors _green = new(new(0.5f, 1, 0.42f), new(0.19f, 0.8f, 0));
    static readonly Colors _blue = new(new(0.42f, 0.59f, 1), new(0, 0.37f, 0.8f));
    static readonly Colors _magenta = new(new(1, 0.32f, 0.88f), new(0.87f, 0, 0.88f));

    /// <summary>
    /// Types not named here get white.
    /// </summary>
    public static Colors GetColors(RewardType rewardType) => rewardType switch
    {
        RewardType.Cash or RewardType.ItemUncommon => _green,
        RewardType.Gold or RewardType.Truck or RewardType.Fuel or RewardType.Respect => _orange,
        RewardType.ItemRare => _blue,
        RewardType.ItemEpic or RewardType.RaceHighStakes => _magenta,
        _ => _default,
    };

    public static Colors GetColors(CarTierEnum tier) => GetColors(TierConstants.GetColor(tier));
    public static Colors GetColors(Colour color) => new(color, color);
}
