/*
 * Builds the shop's state machine from three nested levels. The outer one switches between the
 * window and the opening of a chest; the window's own machine plays a due tutorial and then idles;
 * the innermost picks the tutorial.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The shop, and the chests that are opened in it.</summary>
public static class ShopGraph
{
    public static StateMachine Create()
    {
        var window = new ShopWindowState { Inner = Window() };
        var chest = new ShopOpenChestState();

        var graph = new StateMachine("Shop") { StartState = window };
        graph.From(window).On<OpenChestCondition>().To(chest);
        // Two different events end the chest state, and both lead to the same window state.
        graph.From(chest).On<BackToShopWindowCondition>().To(window);
        graph.From(chest).On<ShopChestCondition>().To(window);
        return graph;
    }

    static StateMachine Window()
    {
        var choice = new ChoiceState();
        var tutorials = new ShopTutorialsState { Inner = Tutorials() };
        var idle = new IdleState();

        var graph = new StateMachine("Shop window") { StartState = choice };
        graph.From(choice).Done().If<ShopTutorialStateConditionTask>().To(tutorials);
        // The way to idle both for a choice without a due tutorial and for tutorials that are
        // done.
        graph.From(choice, tutorials).Done().To(idle);
        return graph;
    }

    static StateMachine Tutorials()
    {
        var choice = new ChoiceState();
        var graph = new StateMachine("Shop tutorials") { StartState = choice };
        // No transition covers the case that neither condition holds; the check in Window stands
        // before this machine.
        graph.From(choice).Done().If<FreeChestTutorialStepCondition>().To(new FreeChestShopTutorialState());
        graph.From(choice).Done().If<SocketFitTutorialStepCondition>().To(new SocketFitShopTutorialState());
        return graph;
    }
}
