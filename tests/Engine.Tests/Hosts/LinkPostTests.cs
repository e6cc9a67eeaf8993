using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class LinkPostTests
{
    [Fact]
    public void ALinkReachesTheGameOfItsFolderWhileThatRuns()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-links").FullName;
        var links = new List<string>();
        using (new LinkPost(folder, links.Add))
        {
            Assert.True(LinkPost.TrySend(folder, "vok://open?halloween"));
            Assert.True(LinkPost.TrySend(folder, "vok://ö"));
            Assert.False(LinkPost.TrySend(folder, new string('x', 5000)));
            Assert.False(LinkPost.TrySend(Path.Combine(folder, "other"), "vok://open"));
            Assert.True(LinkPost.TrySend(folder, "vok://last"));
        }
        Assert.False(LinkPost.TrySend(folder, "vok://late"));
        Assert.Equal(["vok://open?halloween", "vok://ö", "vok://last"], links);
        Directory.Delete(folder);
    }
}
