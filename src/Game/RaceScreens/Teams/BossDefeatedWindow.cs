using Drayline.Config;
using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>After a career race that was won.</summary>
public sealed class BossDefeatedWindow : BossMessageWindow
{
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowEnemyDefeated;

    protected override Action AfterHide => static () => RaceEventsHelper.Exit(false);
}
