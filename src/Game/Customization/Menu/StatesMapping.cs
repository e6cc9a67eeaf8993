/*
 * Holds one fixed table per list, from the level the menu is at to the scroll state of that list
 * there; each list hands out its own table as its StatesMap. Read across the tables, one level
 * gives a whole arrangement: at PaintColors the colours are Active, the paint types PreStash and
 * the categories Stash. Each level has exactly one Active list, so a new level needs that entry
 * and one for each list that is not to be closed there.
 */
using static Drayline.Customization.ScrollState;
using Map = System.Collections.Generic.Dictionary<Drayline.Customization.MenuState, Drayline.Customization.ScrollState>;

namespace Drayline.Customization;

/// <summary>Where each list is at each level of the menu. At a level that its map does not name it is closed.</summary>
public static class StatesMapping
{
    /// <summary>
    /// The categories are named at each level used in these tables: PreStash one step above the
    /// open list, Stash from two steps on.
    /// </summary>
    public static IReadOnlyDictionary<MenuState, ScrollState> MainSelection { get; } = new Map
    {
        [MenuState.MainSelection] = Active,
        [MenuState.PartVariants] = PreStash,
        [MenuState.PaintTypes] = PreStash,
        [MenuState.PaintColors] = Stash,
        [MenuState.PaintCustom] = Stash,
        [MenuState.DecalTypes] = PreStash,
        [MenuState.DecalVariants] = Stash,
    };

    public static IReadOnlyDictionary<MenuState, ScrollState> PaintTypes { get; } =
        new Map { [MenuState.PaintTypes] = Active, [MenuState.PaintColors] = PreStash, [MenuState.PaintCustom] = Stash };

    public static IReadOnlyDictionary<MenuState, ScrollState> PaintColors { get; } =
        new Map { [MenuState.PaintColors] = Active, [MenuState.PaintCustom] = PreStash };

    public static IReadOnlyDictionary<MenuState, ScrollState> PaintCustoms { get; } = new Map { [MenuState.PaintCustom] = Active };

    public static IReadOnlyDictionary<MenuState, ScrollState> PartVariants { get; } = new Map { [MenuState.PartVariants] = Active };

    public static IReadOnlyDictionary<MenuState, ScrollState> DecalTypes { get; } =
        new Map { [MenuState.DecalTypes] = Active, [MenuState.DecalVariants] = PreStash };

    public static IReadOnlyDictionary<MenuState, ScrollState> DecalVariants { get; } = new Map { [MenuState.DecalVariants] = Active };
}
