using System.Diagnostics.CodeAnalysis;
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.MVVM.Models;

/// <summary>The player's mailbox.</summary>
public interface IMailModel
{
    /// <summary>In the order in which they came.</summary>
    IReadOnlyReactiveList<ILetter> Letters { get; }

    bool HasImportantLettersToShow { get; }

    /// <summary>The first important letter that was not shown yet. From now on all that are there count as shown.</summary>
    ILetter? GetFirstAndUnmarkAllImportant();

    bool TryGetPicture(Uri address, [NotNullWhen(true)] out Picture? texture);

    void PutPicture(Uri address, Picture texture);

    /// <summary>Takes the letter out of the mailbox.</summary>
    /// <returns>What it held; none when the backend gave no answer, and then the letter stays.</returns>
    Task<ChestContains?> MarkAsReadAndDeleteAsync(ILetter letter, CancellationToken cancellationToken);
}
