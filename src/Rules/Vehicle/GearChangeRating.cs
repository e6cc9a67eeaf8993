namespace Drayline.Physics;

/// <summary>How well a launch (up to <see cref="WheelspinLaunch"/>) or a shift was timed.</summary>
public enum GearChangeRating
{
    SlowLaunch,
    OkayLaunch,
    GoodLaunch,
    PerfectLaunch,
    WheelspinLaunch,
    VeryEarly,
    Early,
    Good,
    Perfect,
    Late,
    NotSet,
}

/// <summary>Where the revs stand, as a hint to the driver.</summary>
public enum RPMRegion
{
    NotReady,
    NearlyReady,
    Ready,
    Now,
    Late,
    NotSet,
    LaunchSlow,
    LaunchGood,
    LaunchPerfect,
    LaunchWheelspin,
}

public enum GearChangeZoneStateEnum
{
    None,
    Good,
    Perfect,
}
