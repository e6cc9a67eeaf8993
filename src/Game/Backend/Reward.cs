/*
 * Holds the parts of a race's payment as separate numbers, without a total; its text form names
 * each part with its value.
 */
namespace Drayline.Server;

/// <summary>What the backend paid for a race.</summary>
public sealed class Reward
{
    /// <summary>Cash.</summary>
    public int RacePrize;
    public int PerfectStart;
    public int PerfectShifts;
    public int GoodShifts;
    public int Exp;

    public override string ToString() =>
        $"Reward: RacePrize: '{RacePrize}', Exp: '{Exp}', PerfectStart: '{PerfectStart}', PerfectShifts: '{PerfectShifts}', GoodShifts: '{GoodShifts}'";
}
