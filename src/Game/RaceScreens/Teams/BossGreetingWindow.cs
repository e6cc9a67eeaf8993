/*
 * Greets with the words for the race's UID, then hands the selected level to Start.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>Before a race of the higher tiers.</summary>
public sealed class BossGreetingWindow : BossMessageWindow
{
    public Action<LevelModel> Start { get; set; } = MainEventsHelper.ToGame;

    protected override Action AfterHide => () =>
    {
        // Read after the window is hidden; without a level nothing starts.
        if (Managers.Player.SelectedLevelModel.Value is { } level)
            Start(level);
    };

    protected override string GetMessageTerm(string? raceUid) => "BossGreetings/" + raceUid;
}
