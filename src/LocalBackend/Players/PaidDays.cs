namespace Drayline.LocalBackend.Players;

/// <summary>The last days on which something daily was given. A clock that is put back passes them again, and they give nothing twice.</summary>
sealed class PaidDays
{
    const int Kept = 60;

    public List<int> Days = [];

    public bool Has(int day) => Days.Contains(day);

    public void Add(int day) => Days = [.. Days.Append(day).Distinct().TakeLast(Kept)];
}
