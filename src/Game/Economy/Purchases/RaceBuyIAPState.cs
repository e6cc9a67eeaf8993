using Drayline.UI.Windows;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// A purchase over the result, the pause or a profile at the podium. It runs inside their states: entered again, the result would count the
/// race twice, and the way back would end the pause.
/// </summary>
public sealed class RaceBuyIAPState() : BuyIAPState(isPreviousState: false)
{
    public static StateMachine CreateGraph()
    {
        var idle = new IdleState();
        var purchase = new RaceBuyIAPState();
        var graph = new StateMachine("Purchases above a screen") { StartState = idle };
        graph.From(idle).On<BuyIAPCondition>().To(purchase);
        graph.From(purchase).Done().To(idle);
        return graph;
    }

    /// <summary>The bar belongs to the screen below, which stays.</summary>
    protected override void PrepareTopPanel(TopPanel topPanel) { }

    protected override void Leave(bool isBought) => Finish();
}
