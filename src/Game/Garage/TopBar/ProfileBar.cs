/*
 * Shows name, rank and progress within the rank, and plays gained experience as a bright fill over
 * the rank bar. Live changes reach the rank bar through Refresh unless a snapshot waits or an
 * animation runs. PlayProfileChangedAnimation lays two overlays over the old progress, fills them
 * to the new one and then passes the result to the rank bar beneath. ResetAnimateInfluence hides
 * the overlays and returns to live values, after a normal end as after an early stop.
 */
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Common;

/// <summary>The player's name and rank.</summary>
public sealed class ProfileBar : UIAbstractAnimProfileBar
{
    /// <summary>
    /// The raw experience tells how much was gained, the progress where the fill starts, and the
    /// rank whether a boundary was crossed.
    /// </summary>
    sealed record RespectStack(int ExpRawValue, float ExpProgress, int Rank) : ProfileStack;

    RankBar _rankBar = null!;
    Text _playerName = null!;
    Bar _fillAmountBonusRating = null!, _fillAmountDublicateRating = null!;
    CompositeDisposable _bindings = [];
    float _finalFillAmount;

    /// <summary>Seconds.</summary>
    public float ButtonUpDuration { get; set; } = 0.2f;
    public float TextAnimDuration { get; set; } = 1;
    public float ButtonDownDuration { get; set; } = 0.2f;
    public float ProgressFadeDuration { get; set; } = 0.3f;

    public RectTransform RespectLabelTransform => RectTransform;

    static int Rank => Managers.Player.Rank.Value;
    static int Experience => Managers.Profiles.Current?.Exp ?? 0;

    static float Progress
    {
        get
        {
            var (into, span) = Managers.Player.ExperienceToNextRank.Value;
            // The cast keeps the fraction: 30 of 120 gives 0.25, where integer division would give
            // 0. An empty span gives 0 and is not divided by.
            return span > 0 ? Math.Clamp((float)into / span, 0, 1) : 0;
        }
    }

    protected override void OnEnable()
    {
        SetOverlays(0, 0);
        _bindings =
        [
            Managers.Player.ExperienceToNextRank.Subscribe(_ => Refresh()),
            Managers.Player.Rank.Subscribe(_ => Refresh()),
        ];
        if (Managers.Profiles.Current is { } profile)
            _bindings.Add(profile.NicknameReactive.Subscribe(_ => ShowName()));
        Platform.Texts.TextsChanged += ShowName;
        ShowName();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _bindings.Dispose();
        Platform.Texts.TextsChanged -= ShowName;
    }

    void ShowName() => _playerName.Text = RaceSceneController.LocalCarDriver;

    void Refresh()
    {
        if (IsHeldBack || sequenceAnim is { IsActive: true })
            return;
        _rankBar.Progress = Progress;
        _rankBar.Rank = Rank;
    }

    protected override ProfileStack PopProfile() => new RespectStack(Experience, Progress, Rank);

    public override void PlayProfileChangedAnimation()
    {
        if (TakeSnapshot<RespectStack>() is not { } before)
            return;
        var gained = Experience - before.ExpRawValue;
        if (gained <= 0)
        {
            Refresh();
            return;
        }
        // Fixed for the whole animation. Experience that arrives meanwhile is left to the Refresh
        // in ResetAnimateInfluence.
        _finalFillAmount = Progress;
        SetOverlays(1, before.ExpProgress);

        var sequence = new Sequence().Append(Transform.ScaleTo(1.2f, ButtonUpDuration));
        if (before.Rank < Rank)
        {
            // The time is shared as the experience is: what still belonged to the old rank fills it to the end first.
            var share = Math.Clamp((float)(gained - Managers.Player.ExperienceToNextRank.Value.Into) / gained, 0, 1);
            // With 100 gained and 40 of it in the new rank, share is 0.6, so a one-second count
            // spends 0.6 s filling the old rank and 0.4 s on the new. Several ranks gained at once
            // still fill the bar to the end just once.
            sequence
                .Append(this.Count(before.ExpProgress, 1, share * TextAnimDuration, FillOverlays))
                .Append(() =>
                {
                    // The number changes when the bar is full. The fill beneath is emptied too, or
                    // the old progress would show under the new count.
                    _rankBar.Rank = Rank;
                    _rankBar.Progress = 0;
                })
                .Append(this.Count(0, _finalFillAmount, (1 - share) * TextAnimDuration, FillOverlays));
        }
        else
            sequence.Append(((ValueTween<float>)this.Count(before.ExpProgress, _finalFillAmount, TextAnimDuration, FillOverlays)).With(Ease.OutQuad));
        sequenceAnim = sequence
            .Append(_fillAmountBonusRating.FadeTo(0, ProgressFadeDuration).With(Ease.InCubic))
            .Append(() =>
            {
                // One overlay has faded and the other still covers the bar, so the rank bar takes
                // over its value before both are hidden and the fill does not jump back.
                _rankBar.Progress = _fillAmountDublicateRating.Value;
                SetOverlays(0, 0);
            })
            .Append(Transform.ScaleTo(1, ButtonDownDuration))
            .Of(this).InRealTime().OnEnd(ResetAnimateInfluence);
    }

    void FillOverlays(float amount) => _fillAmountBonusRating.Value = _fillAmountDublicateRating.Value = amount;

    void SetOverlays(float alpha, float amount)
    {
        foreach (var overlay in new[] { _fillAmountBonusRating, _fillAmountDublicateRating })
            overlay.Colour = overlay.Colour.WithAlpha(alpha);
        FillOverlays(amount);
    }

    protected override void ResetAnimateInfluence()
    {
        sequenceAnim = null;
        Transform.LocalScale = System.Numerics.Vector3.One;
        SetOverlays(0, 0);
        Refresh();
    }
}
