/*
 * Identifies one comparison in the cache of CarStatsCalculator: record equality over levels,
 * target and component finds an earlier result again.
 */
using Drayline.Config;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>The levels that a truck has now, and the one that it is compared with.</summary>
public readonly record struct CarStatKey(
    int BaseBody, int BaseTurbo, int BaseEng, int BaseTrans, int BaseIntake, int BaseNitrous, int BaseTires,
    int ToLevel, CarComponentTypeEnum UpgradeType, bool IsUp)
{
    public static CarStatKey Of(CarUpgradeSetup truck, CarComponentTypeEnum component, int toLevel)
    {
        // Fitted parts are left out of the key, so the cache has to be cleared when one changes.
        var levels = truck.UpgradeStatus;
        // IsUp is strict: from level 2, target 3 gives true, 2 or 1 false.
        return new(levels[CarComponentTypeEnum.BODY], levels[CarComponentTypeEnum.TURBO], levels[CarComponentTypeEnum.ENGINE],
            levels[CarComponentTypeEnum.TRANSMISSION], levels[CarComponentTypeEnum.INTAKE], levels[CarComponentTypeEnum.NITROUS],
            levels[CarComponentTypeEnum.TYRES], toLevel, component, toLevel > levels[component]);
    }
}
