using Drayline.Config;
using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>After a career race that was won: the rival's own words, and a boss's tell what comes next.</summary>
public sealed class BossDefeatedWindow : BossMessageWindow
{
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowEnemyDefeated;

    protected override Action AfterHide => static () => RaceEventsHelper.Exit(false);

    protected override string GetMessageTerm(string? raceUid) => "BossDefeated/" + (Level.RaceConfigServerData?.Racer ?? DefaultRacer);
}
