/*
 * Hints at the first import slot that an owned part fits, and finishes when the hint ends or at
 * once if there is no such slot.
 */
using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Points at the place where the new part fits. The press on it leads on.</summary>
public sealed class SocketFitUpgradesWindowSlotTutorialState() : AbstractTutorialState("SocketFitUpgradesWindowSlotTutorialState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Null also when no upgrade type's stages are selected; both cases take the completed task
        // below, so the tutorial does not get stuck here.
        var slot = Managers.Windows.GetWindow<UpgradesWindow>().StagesOfSelectedUpgradeType?.ImportSlots.GetFirstIsInventoryItemAvailableAndCanBeFitted();
        FinishAfter(slot is null ? Task.CompletedTask : Managers.Tutorial.ShowTutorialWindow(slot.Button, new TutorialHint
        {
            MessageTerm = "Windows/Tutorial/SocketFit/YourSlot_v2",
            MessageAlign = MessageAlign.Right,
            CharacterType = Characters.Type.Durir,
        }));
    }
}
