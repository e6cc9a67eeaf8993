/*
 * Shows one hint at the gold price button of the selected upgrade type and does not wait for it.
 * Nothing here calls Finish, so the state stays until something else replaces it.
 */
using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Points at the price of the nitrous. The purchase itself leads on.</summary>
public sealed class UpgradeNitrousUpgradesWindowTutorialState() : AbstractTutorialState("UpgradeNitrousUpgradesWindowTutorialState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Without a selected upgrade type or its button, no hint appears.
        if (Managers.Windows.GetWindow<UpgradesWindow>().StagesOfSelectedUpgradeType?.BuyForGoldButton is { } button)
            Managers.Tutorial.ShowTutorialWindow(button, new TutorialHint
            {
                MessageTerm = "Windows/Tutorial/UpgradeNitrous/BuyComponent_v2",
                CharacterType = Characters.Type.Durir,
            }).RunLogged();
    }
}
