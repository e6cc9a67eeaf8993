namespace Drayline.LocalBackend.Documents;

/// <summary>Experience and bonuses are multiplied by the tier.</summary>
sealed class RaceSettings
{
    public int WinExp;
    public int LossExp;
    public int PerfectStart;
    public int PerfectShift;
    public int GoodShift;

    /// <summary>Perfect and good shifts together; no truck has more gears.</summary>
    public int MaxPaidShifts;

    /// <summary>The loser gets this part of the prize.</summary>
    public int LossDivider;
}
