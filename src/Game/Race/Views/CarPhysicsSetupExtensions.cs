/*
 * Carries the upgrades of a truck over into its physics setup. AbstractPhysicsCarView calls it
 * after the basic figures are set and before the gear-change speeds are worked out, so both steps
 * must keep their place round it.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core;

public static class CarPhysicsSetupExtensions
{
    /// <summary>Adds the levels that a truck has, and every part that is fitted.</summary>
    public static void ApplyCarUpgrades(
        this CarPhysicsSetupCreator setup, IReadOnlyDictionary<CarComponentTypeEnum, CarComponentModel> carComponentModels)
    {
        foreach (var component in carComponentModels.Values)
        {
            // Levels are passed as a range from 1 to the one bought.
            setup.ProcessUpgrades(component.UpgradeInfo, 1, component.BoughtLevel.Value, false);
            foreach (var slot in component.CarItemSlotModelList)
            {
                // A part that is owned but not fitted, or that has no upgrade data, changes
                // nothing.
                if (slot.IsFitted.Value && slot.CarItemModel.UpgradeInfo is { } part)
                    setup.ProcessUpgrade(part, false);
            }
        }
    }
}
