/*
 * Wraps one mailbox message for display. Terms, items and trucks are taken from it once, while the
 * affected trucks are looked up at each read. Deletion is handed to the mail model, which keeps
 * the list of letters. A picture is sought in that model's cache first, then downloaded, checked,
 * decoded and put into the cache for the next request with the same address.
 */
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Utils.Extensions;
using Velmora.Engine.Data;
using Velmora.Engine.UI;

namespace Drayline.MVVM.Models;

/// <inheritdoc/>
public sealed class Letter(IMailModel mail, MailBoxMessageServerData message, LetterType type) : ILetter
{
    const string TermPrefix = "Mail/";
    /// <summary>
    /// 4 &lt;&lt; 20 is 4 x 1,048,576 = 4,194,304 bytes. A side of 4096 pixels still passes, 4097
    /// does not.
    /// </summary>
    const int MaxPictureBytes = 4 << 20, MaxPictureSide = 4096;

    static readonly TimeSpan _pictureTimeOut = TimeSpan.FromSeconds(30);

    public string UID { get; } = message.MBMUID;

    public bool IsImportant { get; } = message.Important;

    public string TitleTerm { get; } = TermPrefix + message.Title;

    public string MessageTerm { get; } = TermPrefix + message.Text;

    public LetterType Type { get; } = type;

    public IReadOnlyList<Collectible> Items { get; } = message.Contains?.ToCollectiblesExcludingTrucks() ?? [];

    public IReadOnlyList<TruckServerData> Trucks { get; } = [.. message.Contains?.Trucks ?? []];

    /// <summary>
    /// A message without a list of affected trucks yields null here, which is not true, so no truck
    /// matches.
    /// </summary>
    public IEnumerable<TruckServerData> AffectedTrucks => Managers.Player.Trucks
        .Select(static truck => truck.TruckServerData).OfType<TruckServerData>()
        .Where(truck => message.AffectedTruckList?.Contains(truck.TUID) == true);

    ILogger Logger => LoggingService.GetLogger<Letter>(UID);

    public Task<ChestContains?> MarkAsReadAndDeleteAsync(CancellationToken cancellationToken) => mail.MarkAsReadAndDeleteAsync(this, cancellationToken);

    public async Task<Picture?> LoadPictureAsync(CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        // Having no picture is normal for a letter, so this returns without a warning.
        if (string.IsNullOrEmpty(message.PicUrl))
            return null;
        if (!Uri.TryCreate(message.PicUrl, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return Without($"'{message.PicUrl}' is no http or https address");
        if (mail.TryGetPicture(address, out var picture))
            return picture;

        var call = new HttpCall("GET", address.AbsoluteUri) { TimeOut = _pictureTimeOut, MaxAnswerBytes = MaxPictureBytes };
        var answer = await Platform.Http.Send(call, cancellationToken: cancellationToken);
        // Stops a caller who gave up during the download from getting a logged failure or a
        // needless decoding.
        cancellationToken.ThrowIfCancellationRequested();
        if (answer.Status != 200 || answer.Body.Length == 0)
            return Without($"{answer.Error}, code: {answer.Status}");

        // A small file can unpack to more than the memory holds.
        if (Picture.SizeOf(answer.Body) is not ( <= MaxPictureSide, <= MaxPictureSide))
            return Without($"expected a PNG or JPG picture of at most {MaxPictureSide} x {MaxPictureSide} pixels");
        try
        {
            picture = await Platform.Loop.Beside(() => Picture.Decode(answer.Body));
        }
        catch (InvalidDataException error)
        {
            // Only unreadable picture data becomes a missing picture; other exceptions go on to
            // the caller.
            return Without(error.Message);
        }
        mail.PutPicture(address, picture);
        return picture;
    }

    Picture? Without(string reason)
    {
        Logger.LogWarning($"Load picture failed with error: {reason}");
        return null;
    }
}
