/*
 * Watches a CarPhysics and notes when it passes fixed speeds and distances. Call Reset, then
 * Begin, then OrderedUpdate once a step, after the physics has moved the truck by that same step.
 * A mark is mostly passed somewhere inside a step, so the time noted is the clock minus an
 * estimate of how long ago that was, which keeps results finer than the step length.
 */
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>A truck's stopwatch: when it reached certain speeds and distances. Times are -1 until then.</summary>
public sealed class SpeedMileStoneTimer
{
    /// <summary>
    /// Half of PhysicsConstants.QUARTER_MILE, which differs slightly from
    /// PhysicsConstants.EIGHTH_MILE.
    /// </summary>
    const float EighthMile = 201.1625f;

    /// <summary>
    /// Miles per hour. They must rise, because OrderedUpdate waits for one at a time, and the
    /// TimeTo properties read their results by position.
    /// </summary>
    static readonly float[] speedMilestones = [60, 100, 150, 200];

    readonly CarPhysics carPhysics;
    readonly float[] timeToReachMilestone = new float[speedMilestones.Length];

    float timer;
    bool started;
    /// <summary>
    /// The next speed to wait for; equal to the number of milestones once all are reached.
    /// </summary>
    int speedMileStoneIndex;

    public SpeedMileStoneTimer(CarPhysics carPhysics)
    {
        this.carPhysics = carPhysics;
        Reset();
    }

    public float EighthMileTime { get; private set; }

    public float QuarterMileTime { get; private set; }

    public float HalfMileTime { get; private set; }

    public float MileTime { get; private set; }

    /// <summary>Miles per hour, as are the three below.</summary>
    public float SpeedAtEighth { get; private set; }

    public float SpeedAtQuarter { get; private set; }

    public float SpeedAtHalf { get; private set; }

    public float SpeedAtMile { get; private set; }

    public float TimeTo60 => timeToReachMilestone[0];

    public float TimeTo100 => timeToReachMilestone[1];

    public float TimeTo150 => timeToReachMilestone[2];

    public float TimeTo200 => timeToReachMilestone[3];

    public float CurrentTime() => timer;

    public void Reset()
    {
        started = false;
        timer = 0;
        speedMileStoneIndex = 0;
        // The -1 is also the sign by which OrderedUpdate knows that a distance is still open.
        EighthMileTime = QuarterMileTime = HalfMileTime = MileTime = -1;
        Array.Fill(timeToReachMilestone, -1);
    }

    /// <summary>
    /// Clears the clock but not the recorded times or the milestone index, so a second run without
    /// Reset would keep the first one's results.
    /// </summary>
    public void Begin()
    {
        started = true;
        timer = 0;
    }

    public void OrderedUpdate(float deltaTime)
    {
        if (!started)
            return;
        timer += deltaTime;

        // Handles one speed a step and moves on, so a truck that slows down and speeds up again
        // does not overwrite its first time.
        if (speedMileStoneIndex < speedMilestones.Length && carPhysics.SpeedMPH >= speedMilestones[speedMileStoneIndex])
        {
            timeToReachMilestone[speedMileStoneIndex] =
                timer - CalculateTimeSinceSpeed(speedMilestones[speedMileStoneIndex], deltaTime);
            speedMileStoneIndex++;
        }

        if (EighthMileTime == -1 && carPhysics.DistanceTravelled > EighthMile)
            (EighthMileTime, SpeedAtEighth) = Passed(EighthMile);
        // The truck is taken to have kept its present speed since the mark: at 403.325 m and 50
        // m/s it is 1 m past, so 0.02 s come off the clock.
        if (QuarterMileTime == -1 && carPhysics.DistanceTravelled > PhysicsConstants.QUARTER_MILE)
            (QuarterMileTime, SpeedAtQuarter) = Passed(PhysicsConstants.QUARTER_MILE);
        if (HalfMileTime == -1 && carPhysics.DistanceTravelled > PhysicsConstants.HALF_MILE)
            (HalfMileTime, SpeedAtHalf) = Passed(PhysicsConstants.HALF_MILE);
        if (MileTime == -1 && carPhysics.DistanceTravelled > PhysicsConstants.MILE)
            (MileTime, SpeedAtMile) = Passed(PhysicsConstants.MILE);
    }

    /// <summary>How long ago, within the last step, the truck had a speed.</summary>
    public float CalculateTimeSinceSpeed(float speedMarker, float deltaTime)
    {
        // Takes the acceleration as even over the step. From 26.8 to 26.9 m/s in 0.02 s it is 5
        // m/s²; 60 mph are 26.834 m/s, so that speed was reached about 0.013 s ago.
        var acceleration = (carPhysics.SpeedMS - carPhysics.PreviousFrameSpeedMS) / deltaTime;
        return (carPhysics.SpeedMS - speedMarker * PhysicsConstants.MPH_TO_METRES_SEC) / acceleration;
    }

    /// <summary>How long ago the truck passed a distance.</summary>
    public float CalculateTimeSinceFinish(float distanceMarker) =>
        (carPhysics.DistanceTravelled - distanceMarker) / carPhysics.SpeedMS;

    (float Time, float SpeedMPH) Passed(float distance) =>
        (timer - CalculateTimeSinceFinish(distance), carPhysics.SpeedMPH);
}
