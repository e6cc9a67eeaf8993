/*
 * Checks the flat picture that stands in for a distant thing: when it must be taken anew, whether
 * it covers the thing exactly as the eye sees it, and when there can be none. Aim sets the view,
 * projection and quad for one position of the eye, and NeedsUpdate compares later positions with
 * that one.
 */
using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class ImposterTests
{
    readonly ImposterRenderer tower = new(new(new(-5, -20, -10), new(5, 20, 10)));

    /// <summary>
    /// Seen from 200 away, 202 is still near enough and 203 is not, while coming closer to 60 asks
    /// for nothing. Sideways, 10 at 199 is a turn of about 2.9 degrees and passes; 11 is about 3.2
    /// and does not.
    /// </summary>
    [Theory]
    [InlineData(202, 0, false)]
    [InlineData(203, 0, true)]
    [InlineData(60, 0, false)]
    [InlineData(199, 10, false)]
    [InlineData(199, 11, true)]
    public void ItIsTakenAnewFromFartherAwayOrAnotherSide(float x, float z, bool isDue)
    {
        // Before the first Aim there is no picture, so one is due from anywhere.
        Assert.True(tower.NeedsUpdate(new(200, 0, 0)));
        tower.Aim(new(200, 0, 0));
        Assert.Equal(isDue, tower.NeedsUpdate(new(x, 0, z)));
    }

    [Fact]
    public void EachCornerLiesOnTheQuadWhereTheEyeSeesIt()
    {
        var eye = new Vector3(-180, -18, 70);
        tower.Aim(eye);
        for (var corner = 0; corner < 8; corner++)
        {
            var point = tower.Bounds.Corner(corner);
            var inTile = Vector4.Transform(new Vector4(point, 1), tower.View * tower.Projection);
            inTile /= inTile.W;
            Assert.True(Vector3.LessThanAll(Vector3.Abs(inTile.AsVector3()), Vector3.One));
            // Right and Up reach from the middle to the edges, so tile coordinates from -1 to 1
            // span the whole quad.
            var onQuad = tower.Quad.Middle + tower.Quad.Right * inTile.X + tower.Quad.Up * inTile.Y;
            Assert.True(Vector3.Distance(Vector3.Normalize(point - eye), Vector3.Normalize(onQuad - eye)) < 1e-4f);
            // Or the thing's picture would hide a lamp that hangs there.
            Assert.True(Vector3.Distance(point, eye) < Vector3.Distance(onQuad, eye) * tower.FarEnd + 0.01f);
        }
    }

    [Fact]
    public void AnEyeInsideLeavesItWithoutAPicture()
    {
        // Gives it a valid picture first, to show that the failed Aim also takes that one away.
        tower.Aim(new(200, 0, 0));
        Assert.False(tower.Aim(tower.Bounds.Centre) || tower.IsActive);
    }
}
