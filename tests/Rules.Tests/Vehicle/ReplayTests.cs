/*
 * Checks that a race can be recorded, sent as compressed text and driven again with identical
 * results, and that text from others is validated on reading. ReplayRecorder turns inputs and step
 * times into a Replay, and ReplayPlayback gives the inputs back as time advances. Reading reports
 * unusable data with InvalidDataException, while pedals out of range are only clamped.
 */
using System.Text;
using Drayline.Physics;
using Velmora.Utils;

namespace Drayline.Rules.Tests.Vehicle;

public class ReplayTests
{
    const float Step = 0.02f;

    [Fact]
    public void AReplayDrivesTheSameRaceStepForStep()
    {
        // The fixed seed makes the shifts and nitrous the same in each run of the test.
        var random = new Random(7);
        var recorder = new ReplayRecorder();
        var driven = TestTruck.Car();
        var distances = new List<float>();
        for (var i = 0; i < 700; i++)
        {
            var inputs = new DriverInputs { Throttle = 1, GearChangeUp = i == 0 || random.Next(60) == 0, Nitrous = random.Next(90) == 0 };
            recorder.Update(Step, inputs);
            driven.Step(inputs);
            distances.Add(driven.DistanceTravelled);
        }

        var text = recorder.Replay!.ToCompessedBase64();
        var playback = new ReplayPlayback(Replay.CreateFromCompessedBase64(text));
        var replayed = TestTruck.Car();
        foreach (var distance in distances)
        {
            // Advance comes first, as recording also took the step's time along with the inputs
            // that drove it.
            playback.Advance(Step);
            replayed.Step(playback.Inputs);
            // Compared exactly: an input replayed one step early or late would soon change the
            // distance.
            Assert.Equal(distance, replayed.DistanceTravelled);
        }
    }

    [Fact]
    public void OnlyWhatIsNotZeroIsWritten()
    {
        var replay = new Replay();
        replay.Add(new DriverInputs { Throttle = 1, GearChangeUp = true }, 0.25f);
        replay.Add(default, 0.5f);
        var json = Compression.DecompressBase64(replay.ToCompessedBase64(), Encoding.UTF8);

        // The second step has default inputs, so its Inputs are left out altogether, and false
        // flags are dropped as well.
        Assert.Equal("""{"Steps":[{"Inputs":{"Throttle":1.0,"GearChangeUp":true},"Time":0.25},{"Time":0.5}]}""", json);
        Assert.Equal(replay.Steps[0].Inputs, Replay.CreateFromCompessedBase64(replay.ToCompessedBase64()).Steps[0].Inputs);
    }

    [Theory]
    [InlineData("""{"Steps":[{"Time":0.5},{"Time":0.5}]}""")]
    [InlineData("""{"Steps":[{"Time":-1}]}""")]
    [InlineData("""{"Steps":[null]}""")]
    [InlineData("""{"Steps":7}""")]
    [InlineData("""{"StartRPM":"NaN"}""")]
    [InlineData("null")]
    [InlineData("no text at all")]
    public void AStrangersReplayIsRefusedWhenItCannotBeDriven(string json)
    {
        Assert.Throws<InvalidDataException>(() => Replay.CreateFromCompessedBase64(Compression.CompressBase64(json, Encoding.UTF8)));
        // The bare text is not compressed Base64 either, and this failure must surface as the same
        // exception type.
        Assert.Throws<InvalidDataException>(() => Replay.CreateFromCompessedBase64(json));
    }

    [Theory]
    [InlineData(100_000)]
    [InlineData(1_000_000)]
    public void TooManyStepsAreRefusedBeforeTheyAreBuilt(int steps)
    {
        var text = Compression.CompressBase64($"{{\"Steps\":[{string.Concat(Enumerable.Repeat("{},", steps))}]}}", Encoding.UTF8);
        // Read after the text is built, so only the reading itself is measured.
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Throws<InvalidDataException>(() => Replay.CreateFromCompessedBase64(text, maxSteps: 2000));

        // A step holds two pedals and a time, 12 bytes of floats alone, so a million built steps
        // would take at least 12 MB.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 4_000_000);
    }

    [Fact]
    public void AReplayOfTheLongestStepsIsWithinItsLimit()
    {
        var replay = new Replay { StartRPM = 1234.5678f };
        // Values with many digits and an exponent, and flags that are all true, make the written
        // text long. A limit on its length must leave room for them, and exactly maxSteps steps
        // must be accepted.
        var inputs = new DriverInputs { HandBrake = 1.2345678e-5f, Throttle = 1.2345678e-5f, GearChangeUp = true, GearChangeDown = true, Nitrous = true };
        for (var step = 1; step <= 100; step++)
            replay.Add(inputs, step * 0.0123456f);

        Assert.Equal(100, Replay.CreateFromCompessedBase64(replay.ToCompessedBase64(), maxSteps: 100).Steps.Count);
    }

    [Fact]
    public void PedalsOfAStrangersReplayStayWithinTheirTravel()
    {
        const string json = """{"Steps":[{"Inputs":{"Throttle":50,"HandBrake":-3},"Time":0.1}]}""";
        var inputs = Replay.CreateFromCompessedBase64(Compression.CompressBase64(json, Encoding.UTF8)).Steps[0].Inputs;

        // Throttle 50 becomes 1 and hand brake -3 becomes 0, which equals the default and needs no
        // mention.
        Assert.Equal(new DriverInputs { Throttle = 1 }, inputs);
    }
}
