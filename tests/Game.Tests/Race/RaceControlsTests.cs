/*
 * Plays races in the real game window through keys and on-screen buttons, and reads the outcome
 * from texts, dials and the truck. Start brings a race to the start call, and Launch goes on from
 * there to a perfect start by holding the revs with the space bar. Each test has its own host, as
 * xUnit makes a new instance of the class for it. Race and Truck look up the running race each
 * time they are used, so they only work after Start.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.Events;
using Drayline.Physics;
using Drayline.UI;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.UI;
using Velmora.Services;
using Velmora.Utils;

namespace Drayline.Game.Tests.Race;

/// <summary>A race with its real dials and buttons, driven by keys and pointer.</summary>
public sealed class RaceControlsTests : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080, ContentFolder = ContentFolder.Path });

    public void Dispose()
    {
        host.Dispose();
        ServiceContainer.Default = null;
    }

    static RaceSceneController Race => RaceSceneController.Instance!;
    static CarPhysics Truck => Race.LocalCarController!.CarView.CarPhysics;

    string Rating => host.Find("GameWindow/_notificationText").Get<Text>()!.Text;

    /// <summary>
    /// Judges by the drawn dial and not by the truck's revs, so a test presses when a player would.
    /// </summary>
    bool IsNeedleInTheGreen
    {
        get
        {
            var green = host.Find("GameWindow/_greenZoneCircle").Get<UICroppedCircle>()!;
            var needle = host.Find("GameWindow/_arrowCircle").Get<UICroppedCircle>()!;
            // The needle's end lies at its start angle plus its amount.
            var angle = needle.StartAngle + needle.AmountAngle;
            // Angles fall as the revs rise, and the zone's amount is negative. A zone that starts
            // at 40 with an amount of -15 holds needles between 25 and 40, without the edges
            // themselves.
            return angle < green.StartAngle && angle > green.StartAngle + green.AmountAngle;
        }
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(20, false)]
    [InlineData(60, true)]
    [InlineData(60, false)]
    [InlineData(144, true)]
    [InlineData(144, false)]
    [InlineData(60, true, true)]
    [InlineData(60, false, true)]
    public void WhoShiftsInTheGreenAlwaysSeesPerfect(int frameRate, bool atItsBeginning, bool spinsItsWheels = false)
    {
        // The throttle button held from the start, without minding the revs, makes the wheels
        // spin. The other case starts perfectly.
        if (spinsItsWheels)
        {
            Start();
            host.Press("GameWindow/_throttleButton");
            host.Until(() => Rating == "Wheelspin!");
        }
        else
            Launch();
        var seconds = 1.0 / frameRate;
        for (var gear = 1; gear <= 3; gear++)
        {
            // Right after a shift the needle can still stand in the green, so the shift has to be
            // over before it counts.
            while (Truck.GearBox.IsGearShifting || !IsNeedleInTheGreen)
                host.Frame(dt: seconds);
            // For a press at the zone's end, goes on as long as the next frame would still be
            // inside it.
            while (!atItsBeginning && !LeavesTheGreenWithin(seconds))
                host.Frame(dt: seconds);
            // Makes sure that the look ahead did not overshoot, so a failure below is about the
            // rating and not about a late press.
            Assert.True(IsNeedleInTheGreen);

            host.Input.Press(Key.Up);
            // Holds the key for at least one physics step of 0.02 s, so that the truck has shifted
            // before the check. That is 1 frame at 20 per second, 2 at 60 and 3 at 144.
            host.Frame((int)Math.Ceiling(0.02 / seconds), seconds);
            host.Input.Release(Key.Up);
            Assert.Equal((gear + 1, "Perfect shift!"), (Truck.GearBox.CurrentGear, Rating));
        }
    }

    [Fact]
    public void TwoQuickPressesAreOneGear()
    {
        Launch(truck: "T5_Hotrod_Red");
        host.Run(1);
        var presses = 0;
        void Count(GearUpButtonDownEvent press) => presses++;
        EventSystem<GearUpButtonDownEvent>.Subscribe(Count);
        // Three presses, about 0.17 s and then 0.12 s apart. Only two may arrive as events, so one
        // of them has to be taken for a repeat.
        foreach (var wait in new[] { 0.17, 0.12, 0 })
        {
            host.Key(Key.Up);
            host.Run(wait);
        }
        EventSystem<GearUpButtonDownEvent>.Unsubscribe(Count);

        Assert.Equal(2, presses);
    }

    [Fact]
    public void ARatingStaysWhileTheNextHintComes()
    {
        Launch(truck: "T5_Hotrod_Red");
        host.Until(() => host.Shows("GameWindow/_hintPlate"));
        host.Key(Key.Up);
        host.Until(() => !Truck.GearBox.IsGearShifting);
        Assert.False(host.Shows("GameWindow/_hintPlate"));
        var rating = Rating;

        host.Key(Key.Down);
        host.Until(() => host.Shows("GameWindow/_hintPlate"));
        Assert.Equal(rating, Rating);
        // Without the exclamation mark of a perfect shift, so this is one of the lesser ratings.
        Assert.EndsWith("shift", Rating, StringComparison.Ordinal);
    }

    [Fact]
    public void WhileSpinningWheelsHoldTheNeedleInTheRedThePlateAsksToWait()
    {
        Start();
        host.Press("GameWindow/_throttleButton");
        host.Until(() => Rating == "Wheelspin!");
        List<string> plates = [];
        host.Until(() =>
        {
            // Notes a text only when it differs from the last one noted. A plate that stands for
            // many frames gives one entry, and the order in which they came is kept.
            if (host.Shows("GameWindow/_hintPlate") && host.Find("GameWindow/_hintText").Get<Text>()!.Text is var plate && plates.LastOrDefault() != plate)
                plates.Add(plate);
            return IsNeedleInTheGreen;
        });

        Assert.Equal(["Wait for grip", "Get ready"], plates.Take(2));
    }

    [Fact]
    public void TopGearAsksForNoShift()
    {
        Launch(truck: "T3_Grendal_G63");
        host.Until(() =>
        {
            GoodDriver.Drive();
            // The gears' count is one more than the number of the highest gear: with a count of 7
            // the top gear is 6.
            return Truck.GearBox.CurrentGear == Truck.GearBox.NumGears - 1;
        }, atMost: 30);
        var regions = new List<RPMRegion>();
        // Subscribed only in top gear, as the shifts on the way there pass through the same
        // regions.
        Truck.GearChangeLogic.FireEnterRPMRegionEvent += (region, _) => regions.Add(region);
        host.Frame(2);

        // Stops at the first plate or once the revs have gone past the whole shifting zone.
        // Without the second condition the missing plate would prove nothing.
        host.Until(() => host.Shows("GameWindow/_hintPlate") || regions.Contains(RPMRegion.Late), atMost: 30);
        host.Frame(2);
        Assert.False(host.Shows("GameWindow/_hintPlate"));
    }

    [Theory]
    [InlineData(-10, "+33")]
    [InlineData(20, "-66")]
    public void TheBarTellsTheLead(float rivalAhead, string feet)
    {
        Launch();
        PlayerPreferencesSingleton.Instance.IsImperialSystem.Value = true;
        // The offset is in metres and the bar shows feet with the sign turned, as it tells the
        // player's lead: 20 m for the rival are 65.6 feet, shown as -66.
        Race.OtherCarController!.CarView.SetCarForwardToPathPosition(Race.LocalCarController!.CarView.GetCarForwardPathPosition() + rivalAhead);
        host.Frame();

        Assert.Equal(feet, host.Find("GameWindow/_lead").Get<Text>()!.Text);
    }

    [Fact]
    public void NitrousBurnsAtOnceAndItsButtonGoesWithIt()
    {
        Launch();
        host.Run(1);
        host.Key(Key.N);
        Assert.True(Truck.IsUsingNitrous);

        host.Until(() => !Truck.NitrousAvailable);
        host.Run(0.5);
        Assert.False(Managers.Windows.GetWindow<GameWindow>().NitrousButton.IsInteractable);
    }

    [Fact]
    public void KeysDoNotReachAPausedRace()
    {
        Launch();
        host.Run(1);
        host.Key(Key.Escape);
        host.Run(0.5);
        host.Key(Key.Up);
        host.Key(Key.N);
        host.Key(Key.Escape);
        // Gives a press that was kept during the pause the time to show itself after it.
        host.Run(0.5);

        Assert.False(RaceSceneController.IsRacePaused);
        Assert.Equal((1, false), (Truck.GearBox.CurrentGear, Truck.HasUsedNitrous));
    }

    [Fact]
    public void EscapePausesAlsoWhileTheNumbersStandAboveTheLine()
    {
        Start();
        // Space stays down for the whole test, so the countdown goes on after each pause.
        host.Input.Press(Key.Space);
        foreach (var seconds in new[] { 2, 0 })
        {
            host.Until(() => host.Shows("RaceMessageCountdownWindow") && RaceMessagesHelper.CurrentCountDown.CurrentValue == seconds);
            // The first press has to pause and the second to resume, both at the number 2 and at
            // 0.
            foreach (var isPaused in new[] { true, false })
            {
                host.Key(Key.Escape);
                host.Run(0.3);
                Assert.Equal(isPaused, RaceSceneController.IsRacePaused);
            }
        }
    }

    [Fact]
    public void BetweenTwoShiftsARaceAllocatesNothing()
    {
        Launch();
        host.Run(5);
        // The player's statistics are written once a second; between two of those moments nothing may be left.
        var least = Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            host.Frame(25);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });

        Assert.Equal(0, least);
    }

    // The needle rises by less in each step, so the last one's rise is enough to look ahead.
    static bool LeavesTheGreenWithin(double seconds)
    {
        // In one gear the revs follow the speed, so the last step's gain in speed gives its gain
        // in revs: 5000 revs and a step from 19.9 to 20 m/s make 25. A frame of 0.05 s can hold 3
        // steps, so 75.
        var rise = Truck.Engine.CurrentRPM * (1 - Truck.PreviousFrameSpeedMS / Truck.SpeedMS) * Math.Ceiling(seconds / 0.02);
        // The zone is kept as a part of the dial and has to be turned into revs between idle and
        // red line first.
        var end = TachometerZonesHelper.GetRPMValue(Truck.IdleRPM, Truck.RedLineRPM, Truck.GearChangeLogic.PerfectGearZoneRange.Y);
        // A tenth is added to the rise, so that the press comes a little early rather than after
        // the zone.
        return Truck.Engine.CurrentRPM + rise * 1.1 > end;
    }

    void Start(string truck = "T2_Fairhaul_D12")
    {
        RaceLinks.Tutorial = new NoRaceTutorial();
        RaceRun.Start(new RaceRunOptions { Truck = truck, Distance = 1609, Level = 1 });
        host.Until(() => host.Shows("GameWindow/_versusPanel"));
        host.Key(Key.Space);
        host.Until(() => host.Shows("GameWindow/_startCall"));
        host.Run(0.3);
    }

    void Launch(string truck = "T2_Fairhaul_D12")
    {
        Start(truck);
        // Presses space below the best revs for a launch and lets go at or above them, until the
        // truck has started.
        host.Until(() =>
        {
            if (Truck.Engine.CurrentRPM < Truck.OptimalLaunchRPM)
                host.Input.Press(Key.Space);
            else
                host.Input.Release(Key.Space);
            return Truck.HasLaunched;
        });
        // Stops a test here if the start was not perfect, since the tests that follow build on it.
        Assert.Equal(GearChangeRating.PerfectLaunch, Truck.LastGearChangeRating);
    }
}
