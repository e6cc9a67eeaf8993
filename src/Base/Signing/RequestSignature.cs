using System.Globalization;
using System.Text;

namespace AWS;

/// <summary>Where a signed GraphQL request goes. The host has no scheme and no port, the path is taken as it stands.</summary>
public sealed record SignedEndpoint(string Host, string Path, string Region);

/// <summary>
/// The cloud's version-4 request signature, as the client writes it: always POST, no query string, service "appsync".
/// </summary>
public static class RequestSignature
{
    public const string Service = "appsync";
    public const string ContentType = "application/graphql";

    const string Algorithm = "AWS4-HMAC-SHA256";
    const string DateFormat = "yyyyMMdd'T'HHmmss'Z'";
    const string ScopeEnd = "aws4_request";

    public static string FormatDate(DateTime utc) => utc.ToString(DateFormat, CultureInfo.InvariantCulture);

    public static bool TryParseDate(string? text, out DateTime utc) =>
        DateTime.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out utc);

    /// <summary>The three headers that a request over HTTPS signs. The security token travels unsigned.</summary>
    public static KeyValuePair<string, string>[] RequestHeaders(string host, string requestDate) =>
    [
        new("content-type", ContentType),
        new("host", host),
        new("x-amz-date", requestDate),
    ];

    /// <summary>The value of the "Authorization" header for a request over HTTPS.</summary>
    public static string Authorization(SignedEndpoint endpoint, string accessKey, string secretKey, string requestDate,
        ReadOnlySpan<byte> body) =>
        Authorization(endpoint.Path, endpoint.Region, accessKey, secretKey, requestDate,
            RequestHeaders(endpoint.Host, requestDate), body);

    /// <summary>Signs any list of headers: names in lower case and in alphabetical order, values as they are sent.</summary>
    public static string Authorization(string path, string region, string accessKey, string secretKey, string requestDate,
        IReadOnlyList<KeyValuePair<string, string>> headers, ReadOnlySpan<byte> body)
    {
        var dateStamp = requestDate[..8];
        var names = string.Join(';', headers.Select(header => header.Key));

        var canonical = new StringBuilder("POST\n").Append(path).Append("\n\n");
        foreach (var (name, value) in headers)
            canonical.Append(name).Append(':').Append(value).Append('\n');
        canonical.Append('\n').Append(names).Append('\n').Append(AwsUtils.Sha256(body));

        var scope = $"{dateStamp}/{region}/{Service}/{ScopeEnd}";
        var toSign = $"{Algorithm}\n{requestDate}\n{scope}\n{AwsUtils.SHA256_from_utf8_string(canonical.ToString())}";
        var signature = AwsUtils.HmacSha256(toSign, SigningKey(secretKey, dateStamp, region, Service));
        return $"{Algorithm} Credential={accessKey}/{scope}, SignedHeaders={names}, Signature={AwsUtils.ToHex(signature, lowercase: true)}";
    }

    public static byte[] SigningKey(string secretKey, string dateStamp, string region, string service)
    {
        var key = Encoding.UTF8.GetBytes("AWS4" + secretKey);
        foreach (var part in (ReadOnlySpan<string>)[dateStamp, region, service, ScopeEnd])
            key = AwsUtils.HmacSha256(part, key);
        return key;
    }
}
