using Drayline.Profiles;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.MVVM.Models;

/// <summary>A message of the mailbox.</summary>
public interface ILetter
{
    string UID { get; }

    /// <summary>It is shown without being asked for.</summary>
    bool IsImportant { get; }

    string TitleTerm { get; }

    string MessageTerm { get; }

    LetterType Type { get; }

    /// <summary>Cash, gold and parts.</summary>
    IReadOnlyList<Collectible> Items { get; }

    IReadOnlyList<TruckServerData> Trucks { get; }

    /// <summary>The player's own trucks that the letter is about.</summary>
    IEnumerable<TruckServerData> AffectedTrucks { get; }

    /// <returns>None when the letter has no picture, or it cannot be had.</returns>
    Task<Picture?> LoadPictureAsync(CancellationToken cancellationToken);

    /// <inheritdoc cref="IMailModel.MarkAsReadAndDeleteAsync"/>
    Task<ChestContains?> MarkAsReadAndDeleteAsync(CancellationToken cancellationToken);
}
