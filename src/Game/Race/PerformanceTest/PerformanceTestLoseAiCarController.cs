/*
 * Answers TryWin with false: little throttle, no nitrous, no later shifts.
 */
namespace Drayline.Core;

public sealed class PerformanceTestLoseAiCarController(RaceCarView carView, IRaceLines lines)
    : AbstractPerformanceTestAiCarController(carView, lines)
{
    public override bool TryWin => false;
}
