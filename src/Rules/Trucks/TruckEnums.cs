/*
 * Names the tiers, components, part rarities and look parts that truck and upgrade records refer
 * to; values follow declaration order, so TIER_1 is 1.
 */
namespace Drayline.Config;

public enum CarTierEnum
{
    UNKNOWN,
    TIER_1,
    TIER_2,
    TIER_3,
    TIER_4,
    TIER_5,
    TIER_X,
    MAX_CAR_TIERS,
    BASE_EVENT_TIER,
}

public enum CarComponentTypeEnum
{
    ENGINE,
    TURBO,
    INTAKE,
    NITROUS,
    BODY,
    TYRES,
    TRANSMISSION,
    INVALID,
    RANDOM,
}

public enum CarItemRarityEnum
{
    Uncommon,
    Rare,
    Epic,
    None,
}

public enum CustomizablePart
{
    Bumper,
    Lights,
    Tubes,
    Mirrors,
    Cabine,
    Wheels,
}
