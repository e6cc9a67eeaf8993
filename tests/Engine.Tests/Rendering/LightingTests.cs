/*
 * Checks the light that reaches things on the road: the blend of lamps, the probes along the track
 * and the light of the surroundings. Most tests build a small case by hand and ask for the light
 * at chosen places, accepting a range where a smooth passage matters more than an exact number.
 * The packing test is exact, because a shader reads the values by position.
 */
using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class LightingTests
{
    [Fact]
    public void TheLightDoesNotJumpFromOneLampToTheNext()
    {
        var night = new Lighting { SunColour = new(0.05f), Lamps = { (new(0, 9, -8), new(200, 150, 90)), (new(40, 9, 8), new(0, 160, 200)) } };
        // 81 places half a metre apart lead from one lamp to the other; neighbours are then
        // compared, so a sudden switch between lamps would fail.
        var way = Enumerable.Range(0, 81).Select(step => night.At(new(step / 2f, 2, 0))).ToList();

        // Direction points towards the light: the first lamp is at z = -8, the second at 8.
        Assert.True(way[0].Direction.Z < -0.5f && way[^1].Direction.Z > 0.5f, "Below each lamp its light counts.");
        Assert.All(way.Zip(way.Skip(1)), pair =>
        {
            Assert.True(Vector3.Distance(pair.First.Direction, pair.Second.Direction) < 0.3f);
            Assert.True(Vector3.Distance(pair.First.Colour, pair.Second.Colour) < 0.15f);
        });
    }

    [Fact]
    public void AProbeIsPackedAsTheShaderReadsIt()
    {
        var probe = new LightProbe();
        for (var i = 0; i < LightProbe.Count; i++)
            probe.Coefficients[i] = new(i, 10 + i, 20 + i);
        var packed = LightProbeUtility.SetSHCoefficients(new(), probe).ToArray();

        // In packed[1], all from Y, coefficients 3, 1 and 2 are followed by 0 less 6: 10 - 16 =
        // -6.
        Assert.Equal([new(13, 11, 12, -6), new(14, 16, 45, 17), new(8, 28, 18, 1)], new[] { packed[1], packed[4], packed[6] });
    }

    [Fact]
    public void ProbesDarkenUnderARoofAndTakeTheColourOfTheNight()
    {
        var open = LightProbe.Of(null);
        open.Coefficients[0] = Vector3.One;
        // A track of 300 with the given light between 100 and 130 and full light elsewhere.
        LightProbes Track(Vector3 between, bool isNight) => new(open, 0, 300, (x, _) => x is > 100 and < 130 ? between : Vector3.One, isNight);
        var (bridge, tunnel) = (Track(new(0.03f), false), Track(new(3, 0.5f, 0.5f), true));

        // Places before the start of the track are allowed and get the open light.
        Assert.Equal(Vector3.One, bridge.At(new(-50, 0, 2)).Coefficients[0]);
        Assert.InRange(bridge.At(new(115, 0, 2)).Coefficients[0].Y, 0.2f, 0.4f);
        // Just inside the edge the light is still on its way down, so a car does not darken at one
        // stroke.
        Assert.InRange(bridge.At(new(100.5f, 0, 0)).Coefficients[0].Y, 0.5f, 0.8f);
        Assert.True(tunnel.At(new(115, 0, -2)).Tint is { X: > 1.5f, Y: < 1 });
        // At night the road is brighter in the lit tunnel than under the open sky.
        Assert.True(tunnel.RoadLightAt(new(115, 0, 0)) > 1.1f && tunnel.RoadLightAt(default) < 1);
    }

    [Fact]
    public void SurroundingsLightASurfaceFromItsOwnSide()
    {
        var black = new Pixels(64, 64, 3, new byte[64 * 64 * 3]);
        using var lit = Surroundings.From(black, Vector3.One, static (direction, _) => new(direction.X > 0 ? 1 : 0));
        // Half of all directions shine, so the mean is 0.5. Coefficient 3 goes with x and is 0.5
        // too: a surface facing +x gets 0.5 + 0.5 = 1, one facing away 0.
        Assert.Equal(0.5f, lit.Irradiance[0].X, 0.02f);
        Assert.Equal(0.5f, lit.Irradiance[3].X, 0.02f);

        var reflections = new ReflectionCubemapData(lit, new(new(-20, 0, 0), new(20, 0, 0)));
        Assert.Equal(-90, float.RadiansToDegrees(reflections.TurnAt(10)), 0.01f);
    }
}
