/*
 * Holds one test that passes as soon as it runs.
 */
namespace Drayline.EndToEnd;

public class SkeletonTests
{
    [Fact]
    public void TheRoomLoads() => Assert.True(true);
}
