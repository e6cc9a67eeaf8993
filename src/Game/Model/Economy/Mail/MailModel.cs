/*
 * Keeps the letters in step with the messages of the profile. RefreshLetters alone changes the
 * list: deleting a letter only tells the backend, and the letter goes when a refresh comes without
 * it. Which important letters were shown is remembered by UID, apart from the letters themselves,
 * and pictures are cached by address.
 */
using System.Diagnostics.CodeAnalysis;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.MVVM.Models;

/// <inheritdoc/>
public sealed class MailModel : IMailModel
{
    readonly ILogger _logger = LoggingService.GetLogger<MailModel>();
    readonly ReactiveList<ILetter> _letters = [];
    /// <summary>
    /// Entries are not removed from either set, so a UID stays marked even after its letter has
    /// gone.
    /// </summary>
    readonly HashSet<string> _shownImportantLetters = [], _unreadableLetters = [];
    readonly Dictionary<Uri, Picture> _cachedTextures = [];

    public IReadOnlyReactiveList<ILetter> Letters => _letters;

    public bool HasImportantLettersToShow => FirstImportant is not null;

    ILetter? FirstImportant
    {
        get
        {
            // Asked in every frame of the home screen.
            for (var i = 0; i < _letters.Count; i++)
                if (_letters[i].IsImportant && !_shownImportantLetters.Contains(_letters[i].UID))
                    return _letters[i];
            return null;
        }
    }

    public ILetter? GetFirstAndUnmarkAllImportant()
    {
        // Must be read before the marking, after which nothing is left to find. With A and B
        // unshown, A is returned and B counts as shown too.
        var first = FirstImportant;
        _shownImportantLetters.UnionWith(_letters.Where(static letter => letter.IsImportant).Select(static letter => letter.UID));
        return first;
    }

    public bool TryGetPicture(Uri address, [NotNullWhen(true)] out Picture? texture) => _cachedTextures.TryGetValue(address, out texture);

    public void PutPicture(Uri address, Picture texture)
    {
        // Keeps null out of the cache, on which the promise of TryGetPicture rests.
        ArgumentNullException.ThrowIfNull(texture);
        _cachedTextures[address] = texture;
    }

    /// <summary>Follows the mailbox of the profile: what is new comes last, what is gone goes.</summary>
    public void RefreshLetters(IEnumerable<MailBoxMessageServerData?>? messages)
    {
        // Null entries are dropped, and a null mailbox counts as an empty one, which removes every
        // letter below.
        MailBoxMessageServerData[] mailbox = [.. messages?.OfType<MailBoxMessageServerData>() ?? []];
        var inMailbox = mailbox.Select(static message => message.MBMUID).ToHashSet();
        var known = _letters.Select(static letter => letter.UID).ToHashSet();
        // Add both tests and records the UID, so a message that comes twice in one mailbox gives
        // one letter.
        foreach (var message in mailbox.Where(message => known.Add(message.MBMUID)))
            Add(message);
        // The copy is needed because the loop removes from the list that the query reads.
        foreach (var gone in _letters.Where(letter => !inMailbox.Contains(letter.UID)).ToArray())
            _letters.Remove(gone);
    }

    public async Task<ChestContains?> MarkAsReadAndDeleteAsync(ILetter letter, CancellationToken cancellationToken)
    {
        // Cancellation is heeded only before the request; once sent, it runs to its end.
        cancellationToken.ThrowIfCancellationRequested();
        // The answer brings the mailbox without the letter.
        return (await Backend.ProfileMailBoxRead(letter.UID, _letters.IndexOf(letter)))?.Contains;
    }

    void Add(MailBoxMessageServerData message)
    {
        // A letter of unknown type never enters the list, so each refresh brings it here again;
        // the set limits the warning to once per UID.
        if (Enum.TryParse<LetterType>(message.Type, out var type))
            _letters.Add(new Letter(this, message, type));
        else if (_unreadableLetters.Add(message.MBMUID))
            _logger.LogWarning($"The letter {message.MBMUID} is of the unknown type '{message.Type}' and is not shown");
    }
}
