/*
 * Passes as soon as the test project builds and runs.
 */
namespace Drayline.LocalBackend.Tests;

public class SkeletonTests
{
    [Fact]
    public void TheRoomLoads() => Assert.True(true);
}
