/*
 * Grades a race for the player, from easiest to hardest.
 */
namespace Velmora.Helpers;

public enum Difficulty
{
    Easy,
    Challenging,
    Hard,
    Extreme,
}
