using Drayline.Economy;

namespace Drayline.Customization;

public interface ICartItem
{
    /// <summary>Later lines have higher numbers.</summary>
    int Order { get; }

    /// <summary>Term of the line's caption.</summary>
    string LocalizationTerm { get; }

    ItemCost Cost { get; }

    /// <summary>Takes the line out of its cart.</summary>
    void RequestRemove();
}
