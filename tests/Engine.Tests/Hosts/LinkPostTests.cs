/*
 * Checks how a second process passes links to the running game through a named pipe whose name
 * comes from the game's folder. A LinkPost listens and gives each link to its handler, while
 * TrySend connects, sends one link and tells whether it was taken. When it returns true the
 * handler has already run, so the tests can compare the list directly.
 */
using System.IO.Pipes;
using System.Text;
using Velmora.Engine;
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class LinkPostTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("drayline-links").FullName;
    readonly List<string> links = [];

    /// <summary>
    /// Not recursive, so it would throw if the post had left something in the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder);

    [Fact]
    public void ALinkReachesTheGameOfItsFolderWhileThatRuns()
    {
        using (new LinkPost(folder, links.Add))
        {
            Assert.True(LinkPost.TrySend(folder, "vok://open?halloween"));
            Assert.True(LinkPost.TrySend(folder, "vok://ö"));
            // Too long to be taken. This refusal and the one for another folder must not stop the
            // post from receiving the last link.
            Assert.False(LinkPost.TrySend(folder, new string('x', 5000)));
            Assert.False(LinkPost.TrySend(Path.Combine(folder, "other"), "vok://open"));
            Assert.True(LinkPost.TrySend(folder, "vok://last"));
        }
        Assert.False(LinkPost.TrySend(folder, "vok://late"));
        Assert.Equal(["vok://open?halloween", "vok://ö", "vok://last"], links);
    }

    [Fact]
    public void LinksThatFollowEachOtherAtOnceAllArrive()
    {
        using var post = new LinkPost(folder, links.Add);
        var sent = Enumerable.Range(0, 200).Select(static i => $"vok://{i}").ToArray();
        // Sent without a pause, to show that the post is ready again for each sender and keeps
        // their order.
        Assert.All(sent, link => Assert.True(LinkPost.TrySend(folder, link)));
        Assert.Equal(sent, links);
    }

    [Fact]
    public void ASenderThatDiesBeforeTheAnswerEndsNothing()
    {
        using var hasDied = new ManualResetEventSlim();
        using var post = new LinkPost(folder, link =>
        {
            links.Add(link);
            // Holds back the answer until the sender has gone, so that the post has to write it to
            // a closed pipe. Once set, the event no longer delays later links.
            hasDied.Wait();
        });
        using (var sender = new NamedPipeClientStream(".", LinkPost.NameOf(folder), PipeDirection.InOut))
        {
            sender.Connect();
            sender.Write(Encoding.UTF8.GetBytes("vok://first\n"));
            // The sender may leave only after its link has arrived, or the test would not reach
            // the moment before the answer.
            Assert.True(SpinWait.SpinUntil(() => links.Count > 0, TimeSpan.FromMinutes(1)));
        }
        hasDied.Set();

        Assert.True(LinkPost.TrySend(folder, "vok://next"));
        Assert.Equal(["vok://first", "vok://next"], links);
    }

    [Fact]
    public void WhatSomebodyElsePutInItsPlaceIsNoFailureOfTheGame()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Pipes are no files there.");
        // Where .NET keeps the file behind a named pipe on systems other than Windows.
        var place = Path.Combine(Path.GetTempPath(), "CoreFxPipe_" + LinkPost.NameOf(folder));
        var log = new List<string>();
        void Keep(LogLevel level, string text) => log.Add($"{level}: {text}");

        // One that cannot be taken away, and one that cannot be opened.
        Directory.CreateDirectory(place);
        Log.Written += Keep;
        // A directory cannot be removed like a leftover pipe file. The game must start all the
        // same, with a single warning.
        new LinkPost(folder, links.Add).Dispose();
        Log.Written -= Keep;
        Directory.Delete(place);
        // A link to itself cannot be followed, so opening it fails. TrySend must answer false and
        // not throw. The outcome is recorded first, so that the link is deleted even when the
        // check fails.
        File.CreateSymbolicLink(place, place);
        var problem = Record.Exception(() => Assert.False(LinkPost.TrySend(folder, "vok://open")));
        File.Delete(place);

        Assert.Null(problem);
        Assert.StartsWith("Warning: Links reach the game only when it starts", Assert.Single(log));
    }
}
