namespace Drayline.LocalBackend.Documents;

/// <summary>A code that can be typed in once a player.</summary>
sealed class PromoCode
{
    public string Code = "";

    /// <summary>Name of the letter that it brings.</summary>
    public string Letter = "";

    /// <summary>The last day in UTC, as 2030-12-31.</summary>
    public DateOnly LastDay;
}
