/*
 * Tells races apart in OpenRace, which is saved with names for kinds and without Story, the
 * default: renaming a kind or putting another first would misread saved races.
 */
namespace Drayline.LocalBackend.Players;

enum RaceKind
{
    Story,
    Ladder,
    Series,
    DailyRace,
    Festival,
    Tournament,
}
