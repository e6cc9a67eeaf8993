/*
 * Checks request signing from both ends: RequestSignature must produce exactly the Authorization
 * text held in a table of samples, and SignatureCheck must accept that text and refuse altered
 * input. The table is read once from signatures.json into a static field. Theory cases carry just
 * a sample's name, which Named turns back into the record. The service's time is passed to the
 * check as an argument, so the results do not depend on the clock.
 */
using System.Text;
using AWS;
using Newtonsoft.Json;

namespace Drayline.Base.Tests.Signing;

public class RequestSignatureTests
{
    public sealed record Sample(string Name, string Body, string Time, string Host, string Path, string Region,
        string AccessKey, string SecretKey, string Authorization)
    {
        /// <summary>
        /// Built from the record's current values at each read, so a copy made by "with { Path =
        /// ... }" gets an endpoint to match.
        /// </summary>
        public SignedEndpoint Endpoint => new(Host, Path, Region);
        public byte[] Bytes => Encoding.UTF8.GetBytes(Body);
        public override string ToString() => Name;
    }

    /// <summary>Values that an independent signer computed.</summary>
    static readonly Sample[] samples = JsonConvert.DeserializeObject<Sample[]>(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Signing", "signatures.json")))!;

    public static TheoryData<string> Names => [.. samples.Select(sample => sample.Name)];

    /// <summary>
    /// Single throws when a name is missing or occurs twice, so names in the JSON file must be
    /// unique, and "emoji" and "plain" must stay in it.
    /// </summary>
    static Sample Named(string name) => samples.Single(sample => sample.Name == name);

    static DateTime TimeOf(Sample sample)
    {
        Assert.True(RequestSignature.TryParseDate(sample.Time, out var utc));
        return utc;
    }

    [Theory, MemberData(nameof(Names))]
    public void EqualsTheIndependentSigner(string name)
    {
        var sample = Named(name);
        Assert.Equal(sample.Authorization,
            RequestSignature.Authorization(sample.Endpoint, sample.AccessKey, sample.SecretKey, sample.Time, sample.Bytes));
        // Null means accepted. The service's time equals the sample's own, so the age is zero and
        // the signature alone decides.
        Assert.Null(SignatureCheck.Refusal(sample.Endpoint, sample.AccessKey, sample.SecretKey,
            sample.Authorization, sample.Time, sample.Bytes, TimeOf(sample)));
    }

    [Fact]
    public void AnythingChangedIsRefused()
    {
        var good = Named("emoji");
        var now = TimeOf(good);
        string? Refusal(Sample s, string? authorization, string? date) =>
            SignatureCheck.Refusal(s.Endpoint, s.AccessKey, s.SecretKey, authorization, date, s.Bytes, now);

        // The date one second later is well formed and well within the five minutes, so it is
        // refused because the signature covers the date. Missing and unreadable values end in the
        // same answer as a wrong signature.
        Assert.All(new[]
        {
            Refusal(good with { Body = good.Body + " " }, good.Authorization, good.Time),
            Refusal(good with { SecretKey = "other" }, good.Authorization, good.Time),
            Refusal(good with { AccessKey = "other" }, good.Authorization, good.Time),
            Refusal(good with { Path = "/other" }, good.Authorization, good.Time),
            Refusal(good, good.Authorization, RequestSignature.FormatDate(now.AddSeconds(1))),
            Refusal(good, good.Authorization[..^1], good.Time),
            Refusal(good, null, good.Time),
            Refusal(good, good.Authorization, null),
            Refusal(good, good.Authorization, "yesterday"),
        }, refusal => Assert.Equal(SignatureCheck.WrongSignature, refusal));
    }

    /// <summary>
    /// Exactly 300 seconds is still accepted in both directions. At 600 the service stands at
    /// 07:18:09, its limit is 07:13:09, and the request of 07:08:09 is too old. The texts hold
    /// these times, so "plain" must keep its date.
    /// </summary>
    [Theory]
    [InlineData(300, null)]
    [InlineData(-300, null)]
    [InlineData(600, "Signature expired: 20240305T070809Z is now earlier than 20240305T071309Z (20240305T071809Z - 5 min.)")]
    [InlineData(-600, "Signature not yet current: 20240305T070809Z is still later than 20240305T070309Z (20240305T065809Z + 5 min.)")]
    public void AnOldOrEarlyRequestIsToldTheTimeOfTheService(int serviceAheadSeconds, string? refusal)
    {
        var sample = Named("plain");
        Assert.Equal(refusal, SignatureCheck.Refusal(sample.Endpoint, sample.AccessKey, sample.SecretKey,
            sample.Authorization, sample.Time, sample.Bytes, TimeOf(sample).AddSeconds(serviceAheadSeconds)));
    }

    /// <summary>
    /// Rounding 999 milliseconds would give second 10; the expected text stays at 09.
    /// </summary>
    [Fact]
    public void FractionsOfASecondAreDropped() =>
        Assert.Equal("20240305T070809Z", RequestSignature.FormatDate(new DateTime(2024, 3, 5, 7, 8, 9, 999, DateTimeKind.Utc)));

    /// <summary>
    /// "abc" has an odd number of digits and gets one zero. "ab12" is already whole bytes, but its
    /// first byte is 80 or more in hex, which would read as a negative number, so a zero byte goes
    /// in front.
    /// </summary>
    [Theory]
    [InlineData("abc", "0abc")]
    [InlineData("ab12", "00ab12")]
    [InlineData("7f", "7f")]
    public void PaddedHexIsAPositiveNumberOfWholeBytes(string hex, string padded) => Assert.Equal(padded, AwsUtils.ToPadHex(hex));

    /// <summary>
    /// (-2)^3 is -8, whose remainder by 5 is -3 in C#; adding 5 gives the expected 2.
    /// </summary>
    [Fact]
    public void PowersAreNeverNegative() => Assert.Equal(2, AwsUtils.Pow(-2, 3, 5));
}
