using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// Hurrying a delivery and taking what has arrived, inside the state of whichever window offers it: that window stays open.
/// </summary>
public static class DeliveryGraph
{
    public static StateMachine Create()
    {
        var idle = new IdleState();
        var special = new SpecialDeliveryState();
        var trucks = new ClaimArrivedTrucksState();
        var upgrades = new ClaimArrivedUpgradesState();

        var graph = new StateMachine("Delivery") { StartState = idle };
        graph.From(idle).On<Conditions.Condition>().To(special);
        graph.From(idle, special).On<ClaimArrivedTruckCondition>().To(trucks);
        graph.From(idle, special).On<ClaimArrivedUpgradeCondition>().To(upgrades);
        graph.From(special, trucks, upgrades).Done().To(idle);
        return graph;
    }
}
