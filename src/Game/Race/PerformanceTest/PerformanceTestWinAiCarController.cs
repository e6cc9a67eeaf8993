/*
 * Answers TryWin with true: full throttle, perfect shifts and nitrous.
 */
namespace Drayline.Core;

public sealed class PerformanceTestWinAiCarController(RaceCarView carView, IRaceLines lines)
    : AbstractPerformanceTestAiCarController(carView, lines)
{
    public override bool TryWin => true;
}
