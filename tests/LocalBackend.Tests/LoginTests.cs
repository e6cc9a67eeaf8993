/*
 * Joins a fresh backend as a new player, checks a few starting values, then walks the whole
 * profile tree to show that it holds no null.
 */
using System.Text.Json.Nodes;

namespace Drayline.LocalBackend.Tests;

public class LoginTests
{
    [Fact]
    public async Task ANewPlayerGetsAWholeProfile()
    {
        await using var backend = await TestBackend.Start();

        var profile = (await backend.Join()).Profile;

        Assert.Equal(50, (int)profile["Gold"]!);
        Assert.Equal(5, profile["DailyQuests"]!.AsArray().Count);
        Assert.Equal("Tier1_0", (string)profile["Progress"]![0]!["StoryUID"]!);
        // The client keeps its old value where it reads null.
        Assert.Empty(PathsOfNulls(profile, ""));
    }

    /// <summary>
    /// Recurses through objects and arrays and yields the path of each null, so a failed assertion
    /// names the field: {"A":[1,null]} with an empty path gives "/A/1".
    /// </summary>
    static IEnumerable<string> PathsOfNulls(JsonNode? node, string path) => node switch
    {
        null => [path],
        JsonObject record => record.SelectMany(member => PathsOfNulls(member.Value, $"{path}/{member.Key}")),
        JsonArray list => list.SelectMany((item, index) => PathsOfNulls(item, $"{path}/{index}")),
        _ => [],
    };
}
