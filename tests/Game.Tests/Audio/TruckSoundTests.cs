/*
 * Drives a truck's sounds in fixed steps and checks which clips are heard as revs, gears, brake
 * and turbo change. The constructor gives the truck its samples and a voice before any step, then
 * sets it at 2000 revs between an idle of 600 and a red line of 2500. Tests change the truck's
 * inputs, advance it through Drive or Shift, and ask IsHeard for the result. The engine mixer and
 * the turbine controller are also tested alone, without the truck, the latter with a recorder in
 * place of real sounds.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Physics;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Utils;

namespace Drayline.Game.Tests.Audio;

public sealed class TruckSoundTests : IDisposable
{
    /// <summary>
    /// Seconds in a simulated step, used for the truck and the host alike so that the two stay in
    /// time.
    /// </summary>
    const float Step = 0.02f;

    readonly HeadlessHost host = HeadlessHost.Start(new HostOptions { ContentFolder = ContentFolder.Path });
    readonly SimpleAudioManager manager = new SceneObject("AudioManager").Add<SimpleAudioManager>();
    readonly CarSounds truck = new SceneObject("Truck").Add<CarSounds>();

    public TruckSoundTests()
    {
        truck.Initialise(manager.GetTruckSounds(TruckSoundSet.Set1)!, manager.CreateVoice(truck.Object, nearDistance: 10));
        (truck.IdleRPM, truck.RedLineRPM, truck.CurrentRPM, truck.NormalizedClutch) = (600, 2500, 2000, 1);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(TruckSoundSet.Set1)]
    [InlineData(TruckSoundSet.Set2)]
    [InlineData(TruckSoundSet.SetSnow)]
    public void FromIdleToTheRedLineOnlySilentSamplesChange(TruckSoundSet set)
    {
        var engine = new TruckSoundsMixer(manager.GetTruckSounds(set)!);
        var before = engine.Evaluate(0, load: 1);
        // Sweeps from idle a little past the red line, in steps so small that a jump in volume can
        // only come from the mixer.
        for (var revs = 0f; revs < 1.1f; revs += 0.002f)
        {
            var now = engine.Evaluate(revs, load: 1);
            // A slot that keeps its sample may change its volume by at most 0.03. One that swaps
            // its sample must have the old and the new volume together within 0.03, so the swap
            // itself cannot be heard.
            foreach (var (from, to) in new[] { (before.FirstLoad, now.FirstLoad), (before.SecondLoad, now.SecondLoad) })
                Assert.InRange(from.SoundsEnum == to.SoundsEnum ? MathF.Abs(to.Volume - from.Volume) : from.Volume + to.Volume, 0, 0.03f);
            // The squares of the two volumes add up to about 1, which keeps the loudness even
            // across a crossfade: halfway, two volumes of 0.71 give 0.5 + 0.5.
            Assert.Equal(1, MathF.Pow(now.FirstLoad.Volume, 2) + MathF.Pow(now.SecondLoad.Volume, 2), 0.06f);
            before = now;
        }
    }

    [Theory]
    [InlineData(GearChangeRating.Perfect, "PerfectGearUp")]
    [InlineData(GearChangeRating.Good, "GearUp")]
    [InlineData(GearChangeRating.WheelspinLaunch, "GearUp")]
    [InlineData(GearChangeRating.Early, "BadGearUp")]
    [InlineData(GearChangeRating.Late, "BadGearUp")]
    public void AShiftSoundsAsItWasRated(GearChangeRating rating, string clip)
    {
        truck.GearChangeRating = rating;
        Shift(2);

        Assert.True(IsHeard(clip));
    }

    [Fact]
    public void ABrakeThatIsPumpedHissesOnceWhenItIsLetGo()
    {
        for (var pump = 0; pump < 25; pump++)
        {
            truck.HandBrake = 1;
            Drive(Step);
            truck.HandBrake = 0;
            // Released for only 0.04 seconds before the next pump, which is too short for the
            // hiss. After the last pump the further 0.1 seconds bring it.
            Drive(2 * Step);
            Assert.False(IsHeard("TireHandbrake"));
        }
        Drive(seconds: 0.1f);
        Assert.True(IsHeard("TireHandbrake"));
        Drive(seconds: 2);
        Assert.False(IsHeard("TireHandbrake"));
    }

    [Fact]
    public void OnlyTheFirstStartOfATruckIsHeard()
    {
        truck.Start = true;
        Drive(Step);
        truck.Start = false;
        Drive(seconds: 4);
        Assert.False(IsHeard("Start"));

        truck.Start = true;
        Drive(Step);
        Assert.False(IsHeard("Start"));
    }

    [Fact]
    public void TheEngineGlidesToTheNoteOfAnotherRedLine()
    {
        Drive(seconds: 1);
        var before = Note();
        truck.RedLineRPM = 4000;
        for (var time = 0f; time < 0.3f; time += Step)
        {
            Drive(Step);
            // The note may fall by at most 7 percent in a step and never rise. A jump straight to
            // the new pitch would break the lower bound.
            Assert.InRange(Note(), before * 0.93f, before);
            before = Note();
        }
        Drive(seconds: 1);
        // The last note of the 0.3 second glide must still hold a second later, so the glide was
        // over by then.
        Assert.Equal(before, Note(), 0.1f);

        // Turns a second of the loudest sample.
        float Note()
        {
            var loudest = truck.Object.Components.OfType<AudioSource>().Where(static source => source is { IsPlaying: true, Clip.Turns: > 0 })
                .MaxBy(static source => source.Volume)!;
            // Pitch speeds up the clip, so 20 turns in a clip of 2 seconds at pitch 1.5 make 15
            // turns a second. This allows comparison across samples of different length.
            return loudest.Pitch * loudest.Clip!.Turns / loudest.Clip.Length;
        }
    }

    [Fact]
    public void TheTurboComesBackAfterABlowOffThatHasLongEnded()
    {
        Shift(3);
        Drive(seconds: 3);
        Assert.True(IsHeard("TurbineLoop"));

        // Low revs keep the turbo from spooling up again at once, so that only the blow-off is
        // heard after the shift.
        truck.CurrentRPM = 1000;
        Shift(4);
        Drive(seconds: 0.2f);
        Assert.Equal((true, false), (IsHeard("TurbineShift"), IsHeard("TurbineLoop")));

        Drive(seconds: 2);
        truck.CurrentRPM = 2000;
        Drive(seconds: 3);
        Assert.True(IsHeard("TurbineLoop"));
    }

    /// <summary>Each step: "u" shifts up, "." works with half the strength, "|" with all of it at low revs, "^" at high ones.</summary>
    [Theory]
    [InlineData("^^^", "")]
    [InlineData("u.^.|^^", "S")]
    [InlineData("u....", "")]
    [InlineData("uuu^^", "S")]
    [InlineData("u|^^u^^", "SBS")]
    [InlineData("u|^f^u^", "SF")]
    public void TheTurboSpoolsUpOnceAGearAndBlowsOffOnlyAfterThat(string drive, string heard)
    {
        // In "u|^^u^^" the turbo spools up in the first gear (S), the second shift blows it off
        // (B), and the new gear spools it up again (S). In "uuu^^" the repeated shifts find
        // nothing spooled up and stay silent, and in "u|^f^u^" nothing starts after the final
        // fade.
        var switcher = new Switcher();
        var turbine = new TurbineSoundController(switcher);
        foreach (var step in drive)
        {
            if (step == 'u')
                turbine.GearUp();
            else if (step == 'f')
                turbine.FadeAllForever();
            // Runs for each letter, also for "u" and "f", which then count as half strength at low
            // revs. That is why the number of steps must equal the length of the string.
            turbine.Update(Step, currentRPM: step == '^' ? 1500 : 1400, redLineRPM: 2500, step is '^' or '|' ? 1 : 0.5f);
        }
        Assert.Equal((heard, drive.Length), (switcher.Heard, switcher.Steps));
    }

    /// <summary>
    /// Writes down the calls as letters in the order they come: S for a start, B for a blow-off, F
    /// for a fade.
    /// </summary>
    sealed class Switcher : ITurbineSoundSwitcher
    {
        public string Heard { get; private set; } = "";
        public int Steps { get; private set; }

        public void Start() => Heard += "S";
        public void Shift() => Heard += "B";
        public void FadeAll(float? duration = null) => Heard += "F";
        public void Step(float deltaTime, float pitch) => Steps++;
        public void Dispose() { }
    }

    [Fact]
    public void AFireworkWaitsAndThenRepeats()
    {
        var firework = new SoundPlayTime { Sound = SoundsEnum.Firework_se_shot01, WaitTime = 1, LoopWaitTime = 4 };
        new SceneObject("Firework").Add(firework);

        // The times add up: silent at 0.9, heard at 1.1 after the wait of 1, silent at 4.8, heard
        // again at 5.2 after 4 more seconds.
        foreach (var (after, isHeard) in new[] { (0.9, false), (0.2, true), (3.7, false), (0.4, true) })
        {
            host.Run(after);
            Assert.Equal(isHeard, manager.Object.GetAllBelow<AudioSource>().Exists(static source => source.IsPlaying));
        }

        firework.Flag = true;
        host.Run(6);
        Assert.DoesNotContain(manager.Object.GetAllBelow<AudioSource>(), static source => source.IsPlaying);
    }

    /// <summary>
    /// A sound at half volume or less counts as unheard, so one that is fading out does not pass.
    /// The name is compared from its beginning, which keeps "GearUp" from matching "PerfectGearUp"
    /// or "BadGearUp".
    /// </summary>
    bool IsHeard(string clip) => truck.Object.Components.OfType<AudioSource>()
        .Any(source => source is { IsPlaying: true, Volume: > 0.5f } && source.Clip!.Name.StartsWith(clip));

    /// <summary>
    /// Holds GearUp for a single step, so the truck sees one shift and not one in each step.
    /// </summary>
    void Shift(int gear)
    {
        (truck.CurrentGear, truck.GearUp) = (gear, true);
        Drive(Step);
        truck.GearUp = false;
    }

    void Drive(float seconds)
    {
        // Begins a whole step for a remainder, so 0.05 seconds take three steps. The truck sets
        // its sounds before the host's frame plays them.
        for (var step = 0; step < seconds / Step; step++)
        {
            truck.UpdateSounds(Step);
            host.Frame(dt: Step);
        }
    }
}
