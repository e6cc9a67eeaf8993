/*
 * Tells how a race ended, as reported with the race_finish event.
 */
namespace Drayline.Core;

public enum RaceResult
{
    Win = 0,
    Lose = 1,
    Leave = 2,
}
