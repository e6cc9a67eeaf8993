/*
 * Checks that the static LODLevel of CharactersSceneObjectLODGroup decides which objects of a
 * group are active, both for a level set before the group exists and for later changes.
 */
using Drayline.Visuals;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

public sealed class SceneObjectLODTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();

    public void Dispose()
    {
        // The level is static and outlives the test, so it goes back to 0 for whichever test comes
        // next.
        CharactersSceneObjectLODGroup.LODLevel.Value = 0;
        game.Dispose();
    }

    /// <summary>The levels are {A, B}, {B, C} and {C}; D belongs to none.</summary>
    [Theory]
    [InlineData(new uint[] { 0 }, "ABD")]
    [InlineData(new uint[] { 1 }, "BCD")]
    [InlineData(new uint[] { 2 }, "CD")]
    [InlineData(new uint[] { 0, 1 }, "BCD")]
    [InlineData(new uint[] { 2, 0 }, "ABD")]
    [InlineData(new uint[] { 0, 7 }, "CD")]
    public void EveryGroupShowsTheLevelThatAllShare(uint[] levels, string expected)
    {
        var people = "ABCD".ToDictionary(static name => name, static name => new SceneObject(name.ToString()));
        // The first level is there before the group.
        CharactersSceneObjectLODGroup.LODLevel.Value = levels[0];
        new SceneObject("group").Add(new CharactersSceneObjectLODGroup
        {
            Levels = [new(people['A'], people['B']), new(people['B'], people['C']), new(people['C'])],
        });
        game.Frame();

        // No frame runs after these changes, so each must act at once. The last one wins: 2 then 0
        // shows A and B, and 7, past the end, shows the last level, C.
        foreach (var level in levels)
            CharactersSceneObjectLODGroup.LODLevel.Value = level;

        Assert.Equal(expected, string.Concat(people.Where(static person => person.Value.ActiveSelf).Select(static person => person.Key)));
    }
}
