/*
 * Builds the store's state machine: it starts in the store, with the deliveries as its inner
 * graph, and conditions lead from there to the shop, purchases, loyalty details, mail or fuel.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The truck store, with what may open above it.</summary>
public static class StoreGraph
{
    public static StateMachine Create()
    {
        var store = new StoreState { Inner = DeliveryGraph.Create() };

        var graph = new StateMachine("Store") { StartState = store };
        graph.Any.Again().On<ShopCurrencyCondition>().To(new ShopState { Inner = ShopGraph.Create() });
        graph.Any.On<BuyIAPCondition>().To(new BuyIAPState());
        graph.Any.On<LoyaltyReawardDetailsCondition>().To(new LoyaltyRewardDetailsState());
        graph.Any.On<MailWindowCondition>().To(new MailWindowState());
        graph.Any.On<GetMoreFuelCondition>().To(new GetMoreFuelState());
        // The same instance as the start state, so the way home keeps its inner delivery graph.
        graph.Any.On<ShowHomeMenuCondition>().To(store);
        return graph;
    }
}
