using System.Numerics;
using Drayline.Config;
using Drayline.MVVM;

namespace Drayline.Physics;

public delegate void ChangeGearUpEventDelegate(GearChangeRating gearChangeRating);

public delegate void ChangeGearDownEventDelegate();

public delegate void EnterRPMRegionDelegate(RPMRegion rpmRegion, bool isRacing);

/// <summary>
/// Rates launches and shifts and drives the shift lights. A shift gets the rating of the step before it: that of the
/// revs which the driver saw.
/// </summary>
public sealed class GearChangeLogic
{
    // How long a gear may be held at the red line, seconds, before its shift is late for good.
    const float PerfectShiftTimeTolerance = 0.75f;
    const float LightsOff = -1;
    const float LightsFull = 1.5f;

    readonly CarPhysics carPhysics;
    /// <summary>
    /// Revs above idle, not an engine speed; the early launch band cannot begin below it.
    /// </summary>
    readonly float slowStartBandMin;
    readonly float goodGearChangeBand;
    readonly float launchGreenBand;
    readonly float leadUpToGearChangeBand;
    readonly float okayLaunchBand;
    readonly float perfectGearChangeBandFraction;
    readonly float perfectLaunchBandFraction;
    readonly float windowGearChangeDecreaseFactor;

    bool redlineTouched;

    // Engine speed at the middle of the shift window of this gear.
    float rpmForPerfectShift;
    /// <summary>
    /// One over the revs between idle and red line. It is worked out only in Setup, so a change of
    /// either limit needs Setup again.
    /// </summary>
    float rpmRangeReciprocal;
    float shiftTimer;
    OutputState state;
    GearChangeRating gearChangeRating = GearChangeRating.NotSet;
    RPMRegion rpmRegion = RPMRegion.NotSet;
    RPMRegion oldRPMRegion = RPMRegion.NotSet;

    /// <summary>
    /// Copies the bands but reads nothing from the truck yet; its idle and red line are first
    /// needed in Setup.
    /// </summary>
    public GearChangeLogic(CarPhysics carPhysics, CarGearChangeLightRangesInfo ranges)
    {
        this.carPhysics = carPhysics;
        slowStartBandMin = ranges.MinSlowStartWindow;
        goodGearChangeBand = ranges.GoodGearChangeBand;
        launchGreenBand = ranges.GoodLaunchRPMWindow;
        leadUpToGearChangeBand = ranges.LeadupToGearChangeWindow;
        okayLaunchBand = ranges.OkayLaunchBand;
        perfectGearChangeBandFraction = ranges.PerfectGearChangeBandFraction;
        perfectLaunchBandFraction = ranges.LaunchPerfectBandFraction;
        windowGearChangeDecreaseFactor = ranges.WindowGearChangeDecreaseFactor;
    }

    /// <summary>After every successful shift up, the launch included.</summary>
    public event ChangeGearUpEventDelegate? FireGearChangeUpEvent;

    public event ChangeGearDownEventDelegate? FireGearChangeDownEvent;

    public event EnterRPMRegionDelegate? FireEnterRPMRegionEvent;

    /// <summary>
    /// Set once the red line timer runs out and cleared by a gear change or Reset. While it is true
    /// a shift rates as Late whatever the revs, and the weak opponent waits for it before shifting.
    /// </summary>
    public bool ShouldShowLateMessage { get; set; }

    /// <summary>
    /// Hands out a copy of the struct, so a caller cannot move the lights through it.
    /// </summary>
    public OutputState State => state;

    /// <summary>
    /// Like the two ranges below, a snapshot from the end of OrderedUpdate; CalculateWheelSpinStart
    /// changes the state but not these.
    /// </summary>
    public GearChangeZoneStateEnum GearChangeZoneState { get; private set; }

    public Vector2 PerfectGearZoneRange { get; private set; }

    public Vector2 GoodGearZoneRange { get; private set; }

    /// <summary>The shift windows narrow from gear to gear.</summary>
    public float WindowGearChangeDecreaseFactor
    {
        get
        {
            // Multiplies once for each gear from the current one down to first, so neutral gives
            // 1. With a factor of 0.9, third gear gives 0.9 * 0.9 * 0.9 = 0.729.
            var factor = 1f;
            for (var gear = carPhysics.GearBox.CurrentGear; gear > 0; gear--)
                factor *= windowGearChangeDecreaseFactor;
            return factor;
        }
    }

    public GearChangeRating CurrentChangeGearRating() => gearChangeRating;

    public void Setup()
    {
        Reset();
        // With idle at 1000 and the red line at 5000 this is 0.00025, so 4000 revs come out as
        // 0.75. The red line must lie above idle.
        rpmRangeReciprocal = 1 / (carPhysics.RedLineRPM - carPhysics.IdleRPM);
    }

    public void Reset()
    {
        ForgetRedline();
        gearChangeRating = GearChangeRating.NotSet;
    }

    /// <summary>
    /// The gear box must already be in the new gear, or the shift point is worked out for the old
    /// one. Listeners still get the rating of the last step, but find the late message cleared.
    /// </summary>
    public void GearUp()
    {
        ForgetRedline();
        FireGearChangeUpEvent?.Invoke(gearChangeRating);
        CalculateOptimalShiftPoint();
    }

    public void GearDown()
    {
        ForgetRedline();
        FireGearChangeDownEvent?.Invoke();
        CalculateOptimalShiftPoint();
    }

    /// <summary>
    /// Lays the lights out by the truck's speed, which spinning wheels do not falsify, until the next step.
    /// Nothing in the game uses it today.
    /// </summary>
    public void CalculateWheelSpinStart()
    {
        var topSpeed = carPhysics.TheoreticalMaxSpeedForThisGear * PhysicsConstants.METRES_SEC_TO_MPH;
        // Both speeds are in mph, so 40 of a possible 80 gives 0.5. A top speed of 0 would divide
        // by zero and gives 0 instead.
        state.normalisedLightsNumber = topSpeed > 0 ? Math.Clamp(carPhysics.SpeedMPH / topSpeed, 0, 1) : 0;
        (state.earlyGearStartNumber, state.goodGearStartNumber, state.lateGearStartNumber) = (0.5f, 0.8f, 0.9f);
        (state.perfectGearStartNumber, state.perfectGearEndNumber) = (0.825f, 0.875f);
    }

    public void CalculateOptimalShiftPoint()
    {
        var gear = carPhysics.GearBox.CurrentGear;
        // Neutral has no shift speed, and index -1 would throw; the old shift point stays but is
        // not used there.
        if (gear < 1)
            return;
        // First gear is at index 0. The entry for the top gear is read too when the truck shifts
        // into it.
        var speed = carPhysics.GearBox.CalculatedOptimalGearChangeMPHArray()[gear - 1] * PhysicsConstants.MPH_TO_METRES_SEC;
        rpmForPerfectShift = CarPhysicsCalculations.WheelRPMFromLinearSpeed(carPhysics.TireInfo.WheelRadius, speed)
            * carPhysics.GearBox.CombinedGearRatio;
    }

    /// <summary>Tells a new region, or with force the present one again.</summary>
    public void FireRPMRegionEvents(bool force)
    {
        // Falling back to NotSet is not news, but with force even NotSet is told.
        var isNew = rpmRegion != oldRPMRegion && rpmRegion != RPMRegion.NotSet;
        oldRPMRegion = rpmRegion;
        if (isNew || force)
            FireEnterRPMRegionEvent?.Invoke(rpmRegion, carPhysics.GearBox.CurrentGear != 0 || carPhysics.GearBox.Clutch != 0);
    }

    public void OrderedUpdate(float deltaTime)
    {
        var gearBox = carPhysics.GearBox;
        state.normalisedLightsNumber = Normalise(carPhysics.Engine.GaugeRPM);
        state.inNeutralGear = gearBox.CurrentGear == 0;
        // Stays NotSet through the branch that turns the lights off, so a half-engaged clutch or
        // the top gear carries no rating.
        gearChangeRating = GearChangeRating.NotSet;

        // In neutral a clutch strictly between 0 and 1 falls through to the next branch and
        // darkens the lights.
        if (gearBox.CurrentGear == 0 && gearBox.Clutch is 0 or 1)
            RateLaunch();
        else if (gearBox.Clutch < 1 || gearBox.IsInTopGear)
            state.normalisedLightsNumber = LightsOff;
        else
            RateShift(deltaTime);

        PerfectGearZoneRange = state.GetPerfectGearZoneRange();
        GoodGearZoneRange = state.GetGoodGearZoneRange();
        GearChangeZoneState = state.GetGearChangeZoneState();
    }

    void ForgetRedline()
    {
        redlineTouched = false;
        ShouldShowLateMessage = false;
        shiftTimer = 0;
        // With both regions cleared, the first region rated after a gear change counts as new and
        // is told even if it equals the last one before it.
        rpmRegion = RPMRegion.NotSet;
        oldRPMRegion = RPMRegion.NotSet;
    }

    /// <summary>
    /// Not clamped: revs below idle give a negative number and revs past the red line more than 1.
    /// </summary>
    float Normalise(float rpm) => (rpm - carPhysics.IdleRPM) * rpmRangeReciprocal;

    void RateLaunch()
    {
        LayOutLaunchBands();
        // Called for the region it sets and the event it raises; its rating is replaced at once,
        // since launches have ratings of their own.
        gearChangeRating = CalculateChangeGearRating(isNeutral: true);
        // Back from first gear there is nothing to launch any more, however the revs stand.
        gearChangeRating = carPhysics.HasLaunched ? GearChangeRating.NotSet : CalculateLaunchGearRating();
    }

    void RateShift(float deltaTime)
    {
        LayOutShiftBands();
        // Must come before the lights are set to full below, so that the rating follows the real
        // revs.
        gearChangeRating = CalculateChangeGearRating(isNeutral: false);

        // Slip is taken off so that spinning wheels alone do not count: 5200 on the gauge with 400
        // of slip is 4800, short of a red line at 5000. Once true it stays true until
        // ForgetRedline, even if the revs fall.
        redlineTouched |= carPhysics.Engine.GaugeRPM - carPhysics.Engine.SlipRPM >= carPhysics.RedLineRPM;
        if (!redlineTouched)
            return;
        state.normalisedLightsNumber = LightsFull;
        // Keeps counting after the revs drop. In steps of 0.02 s the limit of 0.75 is passed on
        // the 38th step (0.76), and the rating is forced to Late from the step after.
        shiftTimer += deltaTime;
        if (shiftTimer > PerfectShiftTimeTolerance)
            ShouldShowLateMessage = true;
    }

    void LayOutLaunchBands()
    {
        var best = carPhysics.OptimalLaunchRPM;
        var perfect = launchGreenBand * perfectLaunchBandFraction;
        // Idle is already taken off here, which is why the next line only scales and does not call
        // Normalise. With idle 1000, best 3000, a green band of 600 and an okay band of 500 this
        // is 1200, unless the minimum is higher. A high minimum narrows the okay band from below.
        var early = MathF.Max(slowStartBandMin, best - launchGreenBand / 2 - okayLaunchBand - carPhysics.IdleRPM);
        state.earlyGearStartNumber = early * rpmRangeReciprocal;
        state.goodGearStartNumber = Normalise(best - launchGreenBand / 2);
        state.perfectGearStartNumber = Normalise(best - perfect / 2);
        state.perfectGearEndNumber = Normalise(best + perfect / 2);
        state.lateGearStartNumber = Normalise(best + launchGreenBand / 2);
    }

    /// <summary>
    /// The capped shift point is written back to its field and holds until the next
    /// CalculateOptimalShiftPoint. With the red line at 5000, a good band of 400 and a perfect one
    /// of 200, the cap is 4790, so before slip the perfect band ends at 4890 and the good one at
    /// 4990.
    /// </summary>
    void LayOutShiftBands()
    {
        var good = goodGearChangeBand * WindowGearChangeDecreaseFactor;
        var perfect = good * perfectGearChangeBandFraction;
        // The window keeps clear of the red line.
        rpmForPerfectShift = MathF.Min(rpmForPerfectShift, carPhysics.RedLineRPM - 10 - perfect);
        // Spinning wheels let the revs run ahead of the truck: the window goes as far ahead, and meets them when the truck is fast enough.
        var best = rpmForPerfectShift + carPhysics.Engine.SlipRPM;
        state.earlyGearStartNumber = Normalise(best - good / 2 - leadUpToGearChangeBand);
        state.goodGearStartNumber = Normalise(best - good / 2);
        state.perfectGearStartNumber = Normalise(best - perfect / 2);
        state.perfectGearEndNumber = Normalise(best + perfect / 2);
        state.lateGearStartNumber = Normalise(best + good / 2);
    }

    /// <summary>
    /// Sets the region along with the rating and tests from the top band down, so the late message
    /// outranks the revs. Revs exactly at the start of the good band still count as early.
    /// </summary>
    GearChangeRating CalculateChangeGearRating(bool isNeutral)
    {
        var lights = state.normalisedLightsNumber;
        var early = state.earlyGearStartNumber;
        var good = state.goodGearStartNumber;
        oldRPMRegion = rpmRegion;

        GearChangeRating rating;
        if (lights > state.lateGearStartNumber || ShouldShowLateMessage)
        {
            rating = GearChangeRating.Late;
            rpmRegion = isNeutral ? RPMRegion.LaunchWheelspin : RPMRegion.Late;
        }
        else if (lights > good && state.IsPerfect)
        {
            rating = GearChangeRating.Perfect;
            rpmRegion = isNeutral ? RPMRegion.LaunchPerfect : RPMRegion.Now;
        }
        else if (lights > good)
        {
            rating = GearChangeRating.Good;
            rpmRegion = isNeutral ? RPMRegion.LaunchGood : RPMRegion.Ready;
        }
        else if (lights > early)
        {
            rating = GearChangeRating.Early;
            // The hint runs ahead of the rating: with early at 0.5 and good at 0.8, lights above
            // 0.698 already show the next region while the rating is still Early.
            var isNear = lights - early > (good - early) * 0.66f;
            rpmRegion = isNeutral
                ? isNear ? RPMRegion.LaunchGood : RPMRegion.LaunchSlow
                : isNear ? RPMRegion.Ready : RPMRegion.NearlyReady;
        }
        else
        {
            rating = GearChangeRating.VeryEarly;
            rpmRegion = isNeutral ? RPMRegion.LaunchSlow : RPMRegion.NotReady;
        }
        // Listeners are called before the caller stores the new rating, so CurrentChangeGearRating
        // still returns NotSet to them.
        FireRPMRegionEvents(false);
        return rating;
    }

    /// <summary>
    /// Works from the bands alone and ignores the late message. Good is tested before early, so the
    /// result holds even where the minimum pushes the early start past the good one.
    /// </summary>
    GearChangeRating CalculateLaunchGearRating()
    {
        var lights = state.normalisedLightsNumber;
        if (lights > state.lateGearStartNumber)
            return GearChangeRating.WheelspinLaunch;
        if (lights > state.goodGearStartNumber)
            return state.IsPerfect ? GearChangeRating.PerfectLaunch : GearChangeRating.GoodLaunch;
        return lights > state.earlyGearStartNumber ? GearChangeRating.OkayLaunch : GearChangeRating.SlowLaunch;
    }

    /// <summary>The shift lights and their bands; 0 is idle, 1 the red line.</summary>
    public struct OutputState
    {
        /// <summary>Where the revs stand; -1 with the lights off, 1.5 once the red line was touched.</summary>
        public float normalisedLightsNumber;

        public float earlyGearStartNumber;
        public float goodGearStartNumber;
        public float lateGearStartNumber;
        public float perfectGearStartNumber;
        public float perfectGearEndNumber;
        public bool inNeutralGear;

        internal readonly bool IsPerfect =>
            perfectGearStartNumber <= normalisedLightsNumber && normalisedLightsNumber <= perfectGearEndNumber;

        public readonly Vector2 GetPerfectGearZoneRange() => new(perfectGearStartNumber, perfectGearEndNumber);

        /// <summary>
        /// Runs from the start of the good band to the start of the late one, and so takes in the
        /// perfect band in its middle.
        /// </summary>
        public readonly Vector2 GetGoodGearZoneRange() => new(goodGearStartNumber, lateGearStartNumber);

        public readonly GearChangeZoneStateEnum GetGearChangeZoneState()
        {
            // Tested first because the perfect band lies inside the good one, which would
            // otherwise claim it.
            if (IsPerfect)
                return GearChangeZoneStateEnum.Perfect;
            return goodGearStartNumber <= normalisedLightsNumber && normalisedLightsNumber <= lateGearStartNumber
                ? GearChangeZoneStateEnum.Good
                : GearChangeZoneStateEnum.None;
        }
    }
}
