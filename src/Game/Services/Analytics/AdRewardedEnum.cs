namespace Drayline.Core;

/// <summary>What a video was watched for.</summary>
public enum AdRewardedEnum
{
    RefillFuel = 0,
    RewardBonus = 1,
    Chest = 2,
    RouletteFreeRoll = 3,
    Delivery = 4,
}
