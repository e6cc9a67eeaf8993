/*
 * Holds the graph at the line until the boss's greeting has ended, then marks the selected level
 * as greeted, which RacePreCountDownDialogConditionTask reads before it lets the greeting in
 * again.
 */
namespace Drayline.Core.States;

/// <summary>The boss says hello.</summary>
public sealed class PreCountDownDialogState() : DraylineState("PreCountDownDialogState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        await RaceLinks.Screens.ShowBossGreeting().SuppressThrow();
        if (Managers.Player?.SelectedLevelModel.Value is { } level)
            level.IsDialogGreetingShowed = true;
        Finish();
    }
}
