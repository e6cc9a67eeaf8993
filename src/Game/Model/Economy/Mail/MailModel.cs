using System.Diagnostics.CodeAnalysis;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.MVVM.Models;

/// <inheritdoc/>
public sealed class MailModel : IMailModel
{
    readonly ILogger logger = LoggingService.GetLogger<MailModel>();
    readonly ReactiveList<ILetter> letters = [];
    readonly HashSet<string> shownImportantLetters = [], unreadableLetters = [];
    readonly Dictionary<Uri, Picture> cachedTextures = [];

    public IReadOnlyReactiveList<ILetter> Letters => letters;

    public bool HasImportantLettersToShow => FirstImportant is not null;

    ILetter? FirstImportant
    {
        get
        {
            // Asked in every frame of the home screen.
            for (var i = 0; i < letters.Count; i++)
                if (letters[i].IsImportant && !shownImportantLetters.Contains(letters[i].UID))
                    return letters[i];
            return null;
        }
    }

    public ILetter? GetFirstAndUnmarkAllImportant()
    {
        var first = FirstImportant;
        shownImportantLetters.UnionWith(letters.Where(static letter => letter.IsImportant).Select(static letter => letter.UID));
        return first;
    }

    public bool TryGetPicture(Uri address, [NotNullWhen(true)] out Picture? texture) => cachedTextures.TryGetValue(address, out texture);

    public void PutPicture(Uri address, Picture texture)
    {
        ArgumentNullException.ThrowIfNull(texture);
        cachedTextures[address] = texture;
    }

    /// <summary>Follows the mailbox of the profile: what is new comes last, what is gone goes.</summary>
    public void RefreshLetters(IEnumerable<MailBoxMessageServerData?>? messages)
    {
        MailBoxMessageServerData[] mailbox = [.. messages?.OfType<MailBoxMessageServerData>() ?? []];
        var inMailbox = mailbox.Select(static message => message.MBMUID).ToHashSet();
        var known = letters.Select(static letter => letter.UID).ToHashSet();
        foreach (var message in mailbox.Where(message => known.Add(message.MBMUID)))
            Add(message);
        foreach (var gone in letters.Where(letter => !inMailbox.Contains(letter.UID)).ToArray())
            letters.Remove(gone);
    }

    public async Task<ChestContains?> MarkAsReadAndDeleteAsync(ILetter letter, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        // The answer brings the mailbox without the letter.
        return (await Backend.ProfileMailBoxRead(letter.UID, letters.IndexOf(letter)))?.Contains;
    }

    void Add(MailBoxMessageServerData message)
    {
        if (Enum.TryParse<LetterType>(message.Type, out var type))
            letters.Add(new Letter(this, message, type));
        else if (unreadableLetters.Add(message.MBMUID))
            logger.LogWarning($"The letter {message.MBMUID} is of the unknown type '{message.Type}' and is not shown");
    }
}
