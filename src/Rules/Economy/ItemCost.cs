namespace Drayline.Economy;

/// <summary>A price. One thing costs gold or cash; a whole cart may cost both.</summary>
public record struct ItemCost
{
    public ItemCost(int gold, int cash)
    {
        if (gold >= 1 && cash >= 1)
            throw new InvalidOperationException("Gold and cash both are above 0");
        if (gold == 0 && cash == 0)
            throw new InvalidOperationException("Gold and cash both are 0");
        Gold = gold;
        Cash = cash;
    }

    public int Gold { get; set; }

    public int Cash { get; set; }

    public static ItemCost operator +(ItemCost a, ItemCost b) => new() { Gold = a.Gold + b.Gold, Cash = a.Cash + b.Cash };

    public static ItemCost operator -(ItemCost a, ItemCost b) => new() { Gold = a.Gold - b.Gold, Cash = a.Cash - b.Cash };

    /// <summary>Rich text with the signs of the currencies.</summary>
    public override readonly string ToString() => string.Join(" + ", Parts());

    readonly IEnumerable<string> Parts()
    {
        if (Gold > 0)
            yield return $"<style=\"Gold\">{Gold}</style>";
        if (Cash > 0)
            yield return $"<style=\"Cash\">{Cash}</style>";
    }
}
