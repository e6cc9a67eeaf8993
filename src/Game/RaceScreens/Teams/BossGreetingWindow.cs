using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>Before a race of the higher tiers.</summary>
public sealed class BossGreetingWindow : BossMessageWindow
{
    protected override Action AfterHide => static () =>
    {
        if (Managers.Player.SelectedLevelModel.Value is { } level)
            MainEventsHelper.ToGame(level);
    };

    protected override string GetMessageTerm(string? raceUid) => "BossGreetings/" + raceUid;
}
