/*
 * Checks that the backend accepts a request only while its signature fits its body, its headers
 * and the time. The tests join a player to a fresh backend, sign one mutation, change the body, a
 * header or the clock, and compare the type of the error that comes back. ErrorOf reads that type
 * from the first error and throws if the answer holds none.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Drayline.LocalBackend.Tests;

public class SignatureTests
{
    const string Text = "mutation{profile_tutorial_step(ID:\"#id\",Step:3)}";

    [Fact]
    public async Task ARequestThatWasChangedOnTheWayIsRefused()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        var request = player.Sign(Text);
        var body = await request.Content!.ReadAsByteArrayAsync();
        // One byte changes after signing, while the request's headers keep the old signature.
        body[^5]++;
        request.Content = new ByteArrayContent(body);

        var answer = await player.Send(request);

        Assert.Equal("InvalidSignatureException", ErrorOf(answer));
    }

    [Theory]
    [InlineData(-301)]
    [InlineData(301)]
    public async Task AWrongClockLearnsTheRightTime(int seconds)
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        var request = player.Sign(Text);
        // The clock moves after signing, so the request is 301 seconds off. For +301 the answer
        // must name 07:13:10, as the test clock starts at 07:08:09.
        backend.Clock.Pass(seconds);

        var answer = await player.Send(request);

        // The client takes the first time in the last brackets.
        var now = Regex.Match((string)answer["errors"]![0]!["message"]!, @"\((\d{8}T\d{6}Z)").Groups[1].Value;
        Assert.Equal(("InvalidSignatureException", backend.Clock.Now.ToString("yyyyMMdd'T'HHmmss'Z'", CultureInfo.InvariantCulture)), (ErrorOf(answer), now));
    }

    [Fact]
    public async Task CredentialsEndAndOutliveARestart()
    {
        var backend = await TestBackend.Start();
        var player = await backend.Join();
        backend = await backend.Restart();
        // Declared only here because Restart has already disposed the first backend.
        await using var _ = backend;
        var sameKeys = player.At(backend.Http);

        await sameKeys.Execute(Text);
        // 64 minutes still work and 66 do not, so the call in between does not extend the
        // credentials.
        backend.Clock.Pass(TimeSpan.FromMinutes(64));
        await sameKeys.Execute(Text);
        backend.Clock.Pass(TimeSpan.FromMinutes(2));

        Assert.Equal("ExpiredTokenException", await sameKeys.Refused(Text));
    }

    [Theory]
    [InlineData("X-Amz-Security-Token")]
    [InlineData("Authorization")]
    [InlineData("X-Amz-Date")]
    public async Task NothingWorksWithoutASignature(string header)
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        var missing = player.Sign(Text);
        missing.Headers.Remove(header);
        var foreign = player.Sign(Text);
        foreign.Headers.Remove(header);
        // Add would throw on this value for Authorization, so the format check is skipped.
        foreign.Headers.TryAddWithoutValidation(header, "player/local-1:00000000-0000-0000-0000-000000000000/1900000000/00");

        Assert.Equal("InvalidSignatureException", ErrorOf(await player.Send(missing)));
        Assert.Equal("InvalidSignatureException", ErrorOf(await player.Send(foreign)));
    }

    static string ErrorOf(JsonNode answer) => (string)answer["errors"]![0]!["errorType"]!;
}
