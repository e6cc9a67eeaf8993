using Drayline.Config;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Levels and helps that a developer has chosen for a measuring run.</summary>
public sealed class TightLoopRunCarSetup
{
    public Dictionary<CarComponentTypeEnum, float> UpgradeLevels = CarUpgrades.ValidUpgrades.ToDictionary(static part => part, static _ => 0f);
    public bool MechanicActive, EngineConsumableActive, TyreConsumableActive, NitrousConsumableActive;
}
