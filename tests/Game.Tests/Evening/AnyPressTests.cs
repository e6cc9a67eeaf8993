/*
 * Plays 300 random presses from two points of a career; the seed is fixed, so a failure can be
 * repeated.
 */
namespace Drayline.Game.Tests.Evening;

/// <summary>Short evenings of random presses; the bench plays the long ones.</summary>
public sealed class AnyPressTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("anything").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(CareerPoint.FirstStart)]
    [InlineData(CareerPoint.Rich)]
    public void NothingBreaksAndNobodyGetsStuck(CareerPoint start)
    {
        // Disposed when the method ends, before Dispose deletes the folder it works in.
        using var player = Careers.Begin(start, folder);
        new RandomPressPlayer(player, seed: 1).Play(presses: 300);
    }
}
