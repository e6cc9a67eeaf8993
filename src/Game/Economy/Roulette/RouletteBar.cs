/*
 * Keeps the chip count and the remaining time in the top bar up to date. OnEnable subscribes to
 * the roulette model and to both buttons, and OnDisable drops these subscriptions, so a hidden bar
 * does no work.
 */
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI.Common;

/// <summary>The chips in the top bar, with the time that is left to use them.</summary>
public sealed class RouletteBar : Component
{
    Text _chipsCount = null!;
    UIButton _buyChipsButton = null!, _rouletteHelpshiftButton = null!;
    SceneObject _rouletteTimerIcon = null!;
    UITimerValue _rouletteTimer = null!;
    readonly CompositeDisposable _bindings = [];

    public RectTransform ChipsLabelTransform => _chipsCount.RectTransform;

    protected override void OnEnable()
    {
        var roulette = Managers.Player.Roulette;
        _buyChipsButton.WhenClicked(MenuEventHelper.ShowRouletteBuyChipsWindow).AddTo(_bindings);
        _rouletteHelpshiftButton.WhenClicked(static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.RoulettePublishId)).AddTo(_bindings);
        roulette.Chips.Subscribe(chips => _chipsCount.Text = TextMeshStyles.ChipTopPanelStyle(chips)).AddTo(_bindings);
        roulette.FinishAfter.Subscribe(left =>
        {
            // The icon goes in the last second: 1.0 s left still shows it, 0.9 s hides it.
            _rouletteTimerIcon.ActiveSelf = left.TotalSeconds >= 1;
            _rouletteTimer.Set(left);
        }).AddTo(_bindings);
    }

    /// <summary>
    /// Clear, not Dispose: a disposed composite would at once dispose of whatever the next OnEnable
    /// adds.
    /// </summary>
    protected override void OnDisable() => _bindings.Clear();
}
