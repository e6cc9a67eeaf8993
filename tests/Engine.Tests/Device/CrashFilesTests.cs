/*
 * Checks that crash reports are written once per problem, without secrets and in limited number,
 * and that texts in a Linux notice cannot act as options or markup. CrashFiles hears errors
 * through the log while it exists, or is given them through Report. The tests read the resulting
 * files from a temporary folder.
 */
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;

namespace Drayline.Engine.Tests.Device;

public sealed class CrashFilesTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("crashes");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// The same secret in several settings: a quoted value, escaped JSON, a header with a scheme, a
    /// query parameter, and a long run of letters and digits with no name before it.
    /// </summary>
    [Theory]
    [InlineData("""connect(AccessToken: "test:tess:s3cr3t")""")]
    [InlineData("""{\"SessionToken\":\"s3cr3t/+==\"}""")]
    [InlineData("Authorization: Scheme s3cr3t")]
    [InlineData("https://example.com/?Signature=s3cr3t&a=b")]
    [InlineData("refused: 0123456789abcdefs3cr3t0123456789abcdef")]
    public void AnUncaughtErrorLeavesOneFileWithoutItsSecrets(string message)
    {
        using (var crashes = new CrashFiles(folder.FullName, "1.2.3"))
        {
            // A detail set on purpose must survive the removal of secrets, although it too is a
            // long run of characters.
            crashes.SetDetail("user_server_id", "c97b2ddb-ff7e-4827-9e17-c0ad5cee7fd9");
            // The same error from the same place, as if it came up in each frame, may leave one
            // file only. It is really thrown so that it carries a stack trace, where the name of
            // this method is looked for.
            for (var frames = 0; frames < 3; frames++)
                Log.Error(Assert.Throws<InvalidDataException>(void () => throw new InvalidDataException(message)), "A frame");
        }
        var report = File.ReadAllText(Assert.Single(folder.GetFiles()).FullName);
        Assert.All(["version: 1.2.3", "c97b2ddb-ff7e-4827-9e17-c0ad5cee7fd9", nameof(AnUncaughtErrorLeavesOneFileWithoutItsSecrets)],
            wanted => Assert.Contains(wanted, report));
        Assert.DoesNotContain("s3cr3t", report);
    }

    [Fact]
    public void OnlyTheNewestReportsAreKeptAndNothingElseIsTouched()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "0-notes.txt"), "mine");
        using var crashes = new CrashFiles(folder.FullName, "1");
        for (var number = 0; number < 15; number++)
            crashes.Report($"Problem {number}.", "");
        var texts = folder.GetFiles().Select(file => File.ReadAllText(file.FullName)).ToList();
        // The kept reports plus the note, which is not a report and must not be cleared away.
        Assert.Equal(CrashFiles.MostKept + 1, texts.Count);
        Assert.Contains(texts, text => text.Contains("Problem 14."));
        Assert.DoesNotContain(texts, text => text.Contains("Problem 4."));
    }

    [Fact]
    public void TheTextsOfANoticeAreNeitherOptionsNorMarkup()
    {
        var command = DesktopNotice.LinuxCommand(new("1", "--help", "<b>$(reboot)", default), "Game", "icon.png");
        Assert.False(command.UseShellExecute);
        // The double dash ends the options, so a title of --help stays text. The angle brackets
        // are escaped, and the dollar sign stays as it is because no shell reads the command.
        Assert.Equal(["--", "--help", "&lt;b&gt;$(reboot)"], command.ArgumentList.TakeLast(3));
    }
}
