/*
 * Lists the guaranteed prizes with a claim button each. A claim runs inside Perform until its
 * reward has been opened, so the base class cannot leave for the home menu halfway. ShowStages
 * then rebuilds the list from the model, and leaves the screen when nothing remains.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The wheel's sure prizes, to be claimed here. After the last one it leads back.</summary>
public sealed class RouletteChallengesWindow : AbstractRouletteWindow
{
    RectTransform _panels = null!;
    RouletteMainPrize _mainPrize = null!;

    public override string LocalizedName => "Labels/SurePrizes";

    protected override void OnActivate()
    {
        base.OnActivate();
        _mainPrize.Show(Model);
        ShowStages();
    }

    void ShowStages()
    {
        CollectionInstantiator.Update<UIProgressWithRewardPanel, IRewardStage>(
            _panels, Model.GuaranteedPrizes, (panel, stage) => panel.Inject(stage, () => Perform(() => ClaimReward(stage)).RunLogged()));
        // Checked on opening too, so a player without stages is sent straight back.
        if (Model.GuaranteedPrizes.Count == 0)
            CommonEventsHelper.ReturnToPreviousState();
    }

    async Task ClaimReward(IRewardStage stage)
    {
        // Null means that there is no reward to open; the list is still refreshed below.
        var reward = await RewardRequest.Send(stage.CompleteStageAsync);
        if (reward is not null)
            await new RewardOpener(_manager).Open(reward, showHomeMenu: true, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);

        // A new truck has taken the player home.
        if (reward is not { Trucks.Count: > 0 } && this.Alive() && IsShowing)
            ShowStages();
    }
}
