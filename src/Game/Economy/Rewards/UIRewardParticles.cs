using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The light around a reward, in the colours of its kind.</summary>
public sealed class UIRewardParticles : Component
{
    Graphic? _particlesStreached = null, _particlesSphere = null;

    /// <summary>Set in the template where the kind never changes.</summary>
    public RewardType Type { get; set; }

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
        Paint(_particlesStreached, colors.StreachedParticlesColor);
        Paint(_particlesSphere, colors.SphereParticlesColor);

        // How strong the light is, the template says.
        static void Paint(Graphic? light, Colour colour)
        {
            if (light != null)
                light.Colour = colour.WithAlpha(light.Alpha);
        }
    }
}
