/*
 * Tints the two graphics of a burst with one pair of colours. A reward type, a car tier or a
 * single colour is turned into that pair by RewardParticlesConstants, and each overload ends in
 * the one that writes the graphics.
 */
using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The burst of light where a reward arrives.</summary>
public sealed class UIBoomParticles : Component
{
    Graphic _outerShining = null!, _centerShining = null!;

    public RewardType Type { get; set; }

    /// <summary>
    /// UpdateColors does not store into Type, so this colours only by a Type set beforehand.
    /// </summary>
    protected override void OnStart()
    {
        if (Type != RewardType.None)
            UpdateColors(Type);
    }

    public void UpdateColors(RewardType rewardType) => UpdateColors(RewardParticlesConstants.GetColors(rewardType));
    public void UpdateColors(int tier) => UpdateColors(RewardParticlesConstants.GetColors((CarTierEnum)tier));
    public void UpdateColors(Colour colour) => UpdateColors(RewardParticlesConstants.GetColors(colour));

    public void UpdateColors(RewardParticlesConstants.Colors colors)
    {
        _outerShining.Colour = colors.SphereParticlesColor;
        _centerShining.Colour = colors.StreachedParticlesColor;
    }
}
