/*
 * Keeps the signed-in account's picture up to date, asking again when the account's id changes or
 * RequestUpdate is called. Update runs Fetch and publishes the result unless a newer request has
 * begun. Fetch gets an address from the network and loads either one of the game's own faces or an
 * https file, which is measured before it is decoded. A missing picture or a failure publishes
 * null, which clears the one before.
 */
using System.Buffers.Binary;
using Newtonsoft.Json.Linq;
using Velmora.Engine.Data;
using Velmora.Engine.UI;
using Decoded = Velmora.Engine.UI.Picture;

namespace Drayline.UI;

/// <summary>The picture of the account that is signed in. Its address comes from outside and is not trusted.</summary>
public sealed class FacebookPlayerPictureSource : IPlayerPictureSource
{
    public const int MostBytes = 1 << 20;

    /// <summary>Pixels of a side. A small file can unpack to a huge picture.</summary>
    public const int LongestSide = 1024;

    static readonly TimeSpan _downloadTime = TimeSpan.FromSeconds(30);

    readonly ILogger _logger = LoggingService.GetLogger<FacebookPlayerPictureSource>();
    readonly Value<Sprite?> _picture = new(null);
    readonly IDisposable _watch;
    /// <summary>
    /// Number of the latest request. Dispose raises it too, so that a download still under way
    /// publishes nothing.
    /// </summary>
    int _request;

    /// <summary>
    /// Signing out changes the id to null, which also counts as a change and clears the picture.
    /// </summary>
    public FacebookPlayerPictureSource() =>
        _watch = Observable.EveryValueChanged(this, static _ => Services.Analytics.FacebookService.Account?.Id).Subscribe(_ => RequestUpdate());

    public ReadOnlyReactiveProperty<Sprite?> Picture => _picture;

    public void RequestUpdate() => Update(++_request).RunLogged();

    public void Dispose()
    {
        _request++;
        _watch.Dispose();
    }

    async Task Update(int request)
    {
        Sprite? picture = null;
        try
        {
            picture = await Fetch();
        }
        catch (Exception error)
        {
            _logger.LogWarning("The account's picture cannot be shown: " + error.Message);
        }
        // If request 1 is still loading when the account changes, _request becomes 2 and the late
        // result of 1 is dropped.
        if (request == _request)
            _picture.Value = picture;
    }

    static async Task<Sprite?> Fetch()
    {
        var network = Services.Analytics.FacebookService;
        // With redirect=0 the network answers with JSON instead of the image. A silhouette is its
        // placeholder, so it counts as no picture.
        if (!network.IsLoggedIn || await network.APIAsync("me/picture?redirect=0", HttpMethod.Get) is not { } answer
            || JObject.Parse(answer)["data"] is not JObject data || (bool?)data["is_silhouette"] == true)
            return null;
        var address = (string?)data["url"] ?? "";
        // Such an address names a face of the game; a name outside AllFaces gives null.
        if (address.StartsWith(LocalSignIn.PictureScheme, StringComparison.Ordinal))
            return address[LocalSignIn.PictureScheme.Length..] is var face && Managers.Player.AvatarModel.AllFaces.Contains(face)
                ? SpritesLoader.GetAvatarFaceSprite(face)
                : null;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttps)
            throw new InvalidDataException("its address is no https address.");

        var file = await Platform.Http.Send(new HttpCall("GET", uri.AbsoluteUri) { TimeOut = _downloadTime, MaxAnswerBytes = MostBytes });
        if (file is not { Outcome: HttpOutcome.Success, Status: 200 })
            throw new IOException(file.Error ?? $"the answer was {file.Status}.");
        // The size is read from the header, so an oversized picture is refused before it takes
        // memory unpacked. 0 means an unknown format.
        if (SideOf(file.Body) is 0 or > LongestSide)
            throw new InvalidDataException($"it is no PNG or JPG picture of at most {LongestSide} pixels a side.");
        return Sprite.Whole(await Platform.Loop.Beside(() => Decoded.Decode(file.Body)));
    }

    /// <summary>The longer side, as the head of the file tells it; 0 when it does not.</summary>
    static uint SideOf(ReadOnlySpan<byte> file)
    {
        // In a PNG the width and height follow the IHDR name as two big-endian numbers of 4 bytes,
        // at offsets 16 and 20.
        if (file is [0x89, (byte)'P', _, _, _, _, _, _, _, _, _, _, (byte)'I', (byte)'H', (byte)'D', (byte)'R', .. { Length: >= 8 } size])
            return Math.Max(BinaryPrimitives.ReadUInt32BigEndian(size), BinaryPrimitives.ReadUInt32BigEndian(size[4..]));
        if (file is not [0xFF, 0xD8, .. var rest])
            return 0;
        // Segments of a mark and a length, up to the one that begins the frame.
        while (rest is [0xFF, var mark, _, _, _, _, _, _, _, ..])
        {
            // These marks begin a JPG frame: after the mark come 2 bytes of length and 1 of
            // precision, then the height at offset 5 and the width at 7.
            if (mark is >= 0xC0 and <= 0xC2)
                return Math.Max(BinaryPrimitives.ReadUInt16BigEndian(rest[5..]), BinaryPrimitives.ReadUInt16BigEndian(rest[7..]));
            // The length counts its own 2 bytes but not the mark's 2, so a length of 16 moves on
            // by 18. Min ends the loop at a segment cut short.
            rest = rest[Math.Min(rest.Length, 2 + BinaryPrimitives.ReadUInt16BigEndian(rest[2..]))..];
        }
        return 0;
    }
}
