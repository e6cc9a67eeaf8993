using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class LightingTests
{
    [Fact]
    public void TheLightDoesNotJumpFromOneLampToTheNext()
    {
        var night = new Lighting { SunColour = new(0.05f), Lamps = { (new(0, 9, -8), new(200, 150, 90)), (new(40, 9, 8), new(0, 160, 200)) } };
        var way = Enumerable.Range(0, 81).Select(step => night.At(new(step / 2f, 2, 0))).ToList();

        Assert.True(way[0].Direction.Z < -0.5f && way[^1].Direction.Z > 0.5f, "Below each lamp its light counts.");
        Assert.All(way.Zip(way.Skip(1)), pair =>
        {
            Assert.True(Vector3.Distance(pair.First.Direction, pair.Second.Direction) < 0.3f);
            Assert.True(Vector3.Distance(pair.First.Colour, pair.Second.Colour) < 0.15f);
        });
    }

    [Fact]
    public void SurroundingsLightASurfaceFromItsOwnSide()
    {
        var black = new Pixels(64, 64, 3, new byte[64 * 64 * 3]);
        using var lit = Surroundings.From(black, Vector3.One, static (direction, _) => new(direction.X > 0 ? 1 : 0));
        Assert.Equal(0.5f, lit.Irradiance[0].X, 0.02f);
        Assert.Equal(0.5f, lit.Irradiance[3].X, 0.02f);

        var reflections = new ReflectionCubemapData(lit, new(new(-20, 0, 0), new(20, 0, 0)));
        Assert.Equal(-90, float.RadiansToDegrees(reflections.TurnAt(10)), 0.01f);
    }
}
