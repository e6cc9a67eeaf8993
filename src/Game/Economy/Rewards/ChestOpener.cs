/*
 * Chooses window and character by the kind of chest; AbstractChestOpener shows them and waits for
 * the player.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>A chest of the shop.</summary>
public sealed class ChestOpener(IWindowManager windowManager, ChestEnum chestToOpen) : AbstractChestOpener(windowManager)
{
    readonly ChestEnum _chestToOpen = chestToOpen;

    protected override Characters.Type? CharacterType => ChestHelper.GetCharacter(_chestToOpen);

    protected override IEnumerable<CharacterWindow> Introduction()
    {
        if (!ChestHelper.IsTruckChest(_chestToOpen))
            return [Window<CharacterChestOpenWindow>()];
        var box = Window<CharacterTruckBoxOpenWindow>();
        // Set before the box is returned, since the base class shows the windows without knowing
        // the chest's kind.
        box.SetTruckBoxType(_chestToOpen);
        return [box];
    }
}
