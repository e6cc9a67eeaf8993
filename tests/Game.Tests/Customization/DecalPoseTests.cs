/*
 * Checks the geometry of DecalPose on its own, without a game: moves that should change nothing,
 * and a trip round the truck with a known end.
 */
using System.Numerics;
using Drayline.Customization;

namespace Drayline.Game.Tests.Customization;

public sealed class DecalPoseTests
{
    static readonly Vector3 Door = new(1, 1.5f, -1.4f);

    /// <summary>
    /// Compares the matrices number by number, with room for the rounding that turning brings.
    /// </summary>
    static void AssertNear(DecalPose expected, DecalPose actual) => Assert.All(
        DecalsModel.ToNumbers(expected.Matrix).Zip(DecalsModel.ToNumbers(actual.Matrix)), pair => Assert.Equal(pair.First, pair.Second, 0.002f));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStepThatGoesNowhereLeavesThePoseAsItWas(bool isFlipped)
    {
        var pose = DecalPose.OnRightSide(Door, new(2, 1)).Twisted(33).Orbited(Door, 20, 40);
        pose = isFlipped ? pose.Flipped() : pose;

        Assert.Equal(isFlipped, pose.IsFlipped);
        Assert.Equal(pose, DecalPose.Of(pose.Matrix));
        AssertNear(pose, pose.Twisted(0));
        // The second angle is the elevation to reach, not a step, so passing the present one must
        // change nothing.
        AssertNear(pose, pose.Orbited(Door, 0, pose.Elevation));
        AssertNear(pose, pose.AimedAt(Door, pose.Axis.Direction));
    }

    [Fact]
    public void GoingRoundKeepsTheAimAndTheUpperEdge()
    {
        // Up to 60 degrees, then a quarter round and down to elevation 0: the decal must end
        // level.
        var pose = DecalPose.OnRightSide(Door, new(2, 1)).Orbited(Door, 0, 60).Orbited(Door, -90, 0);

        // From the right side to the front.
        AssertNear(new(Door + Vector3.UnitZ * 100, new(-2, 0, 0), Vector3.UnitY, new(0, 0, -500)), pose);
    }
}
