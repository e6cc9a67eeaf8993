using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Chet shows the present on the shelf. Taking it ends the lessons.</summary>
public sealed class DailyRewardWindowTutorialState() : AbstractTutorialState("DailyRewardWindowTutorialState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Player.DailyRewardModel.JustTookFirstReward = true;
        FinishAfter(this.TalkAndPointAt("T18_DailyReward", Managers.Windows.GetWindow<DailyRewardWindow>().ClaimRewardButton));
    }
}
