namespace Drayline.Core.PerformanceIndex;

/// <summary>How many parts of one kind are fitted.</summary>
public sealed class CarItemStatus
{
    public static readonly CarItemStatus Empty = new();

    public int Count;
}
