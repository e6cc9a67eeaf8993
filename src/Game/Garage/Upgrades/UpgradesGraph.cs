/*
 * Builds the state machine of the upgrades screen as two nested graphs. Create runs the
 * preparation state first and then the window state, whose inner graph comes from Window and
 * handles purchases, part setup and two tutorial branches. The inner graph starts at a choice that
 * enters a tutorial branch when its step condition holds and otherwise goes to idle. Idle is the
 * hub: a purchase or a part setup starts from it and returns to it.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// What happens in the upgrades screen. Purchases and part setup lie inside the state that shows the window, so it stays open
/// below them.
/// </summary>
public static class UpgradesGraph
{
    public static StateMachine Create()
    {
        var prepare = new PrepareUpgradesWindowState();
        var window = new UpgradesWindowState { Inner = Window() };

        var graph = new StateMachine("Upgrades") { StartState = prepare };
        graph.From(prepare).Done().To(window);
        return graph;
    }

    static StateMachine Window()
    {
        var choice = new ChoiceState();
        var idle = new RestingState { Inner = DeliveryGraph.Create() };
        var buyUpgrade = new BuyUpgradeState();
        var partSetup = new PartSetupWindowState();
        var afterPartSetup = new AfterPartSetupState();

        var nitrousHint = new UpgradeNitrousUpgradesWindowTutorialState();
        // A second instance of the same state, because its exits differ: buyUpgrade returns to
        // idle, while this one leads on to the power points hint.
        var buyNitrous = new BuyUpgradeState();
        var powerPointsHint = new UpgradeNitrousPowerPointsTutorialState();
        var slotHint = new SocketFitUpgradesWindowSlotTutorialState();
        var partSetupHint = new SocketFitPartSetupWindowTutorialState();
        var afterFit = new SocketFitAfterPartSetupTutorialState();

        var graph = new StateMachine("Upgrades window") { StartState = choice };
        graph.From(choice).Done().If<UpgradeNitrousTutorialStepCondition>().To(nitrousHint);
        graph.From(choice).Done().If<SocketFitTutorialStepCondition>().To(slotHint);

        graph.From(idle).On<BuyUpgradeCondition>().To(buyUpgrade);
        graph.From(idle).On<ShowPartSetupCondition>().To(partSetup);
        graph.From(partSetup).On<SuccessfulPartSetupCondition>().To(afterPartSetup);

        // The purchase moves the tutorial on, so what follows it must not ask for the step.
        graph.From(nitrousHint).On<BuyUpgradeCondition>().To(buyNitrous);
        // The lambda reads HasSucceeded when the purchase is done, not while the graph is built.
        // Without success the next edge returns to the nitrous hint, so the lesson waits for
        // another purchase.
        graph.From(buyNitrous).Done().If(() => buyNitrous.HasSucceeded).To(powerPointsHint);
        graph.From(buyNitrous).Done().To(nitrousHint);

        graph.From(slotHint).On<ShowPartSetupCondition>().To(partSetupHint);
        graph.From(partSetupHint).On<SuccessfulPartSetupCondition>().To(afterFit);
        graph.From(partSetupHint).Done().To(slotHint);

        // For choice this is the fallback behind its two conditional edges. buyNitrous and
        // partSetupHint are left out because they have Done edges of their own.
        graph.From(choice, buyUpgrade, partSetup, afterPartSetup, nitrousHint, powerPointsHint, slotHint, afterFit).Done().To(idle);
        return graph;
    }
}
