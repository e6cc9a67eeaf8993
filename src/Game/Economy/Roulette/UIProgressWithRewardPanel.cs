/*
 * Binds a panel to one reward stage: Inject fills in the texts, icon and rewards, then follows the
 * progress to update the bar and the claim button. The claim itself is the caller's action, and
 * the bindings last until the next Inject or until the panel is disabled.
 */
using Drayline.MVVM.Models;
using Drayline.UI.Components;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A stage: what it asks for, how far the player is, what it gives, and the button that claims it.</summary>
public sealed class UIProgressWithRewardPanel : Component
{
    Localized _description = null!;
    Image? _icon = null;
    UICollectiblesScrollView _collectibles = null!;
    UIProgressBar _progressBar = null!;
    UIButton _claimButton = null!;
    readonly CompositeDisposable _bindings = [];

    public void Inject(IRewardStage stage, Action claim)
    {
        // Without this, a panel injected twice would run both claims on one click and follow both
        // stages.
        _bindings.Clear();
        Object.Name = $"Stage {stage.StageValue}";
        _description.SetParameters();
        foreach (var (name, value) in stage.DescriptionParameters)
            _description.SetParameter(name, $"{value}");
        _description.Term = stage.DescriptionTerm;
        _icon?.Sprite = Platform.Ui.FindSprite(stage.IconKey);
        _collectibles.Inject(stage.Reward);
        stage.Progress.Subscribe(progress =>
        {
            _progressBar.Inject(progress, stage.StageValue);
            // Evaluated again with each progress value; a stage already rewarded cannot be claimed
            // a second time.
            _claimButton.Interactable = stage is { Completed: true, Rewarded: false };
        }).AddTo(_bindings);
        _claimButton.WhenClicked(claim).AddTo(_bindings);
    }

    protected override void OnDisable() => _bindings.Clear();
}
