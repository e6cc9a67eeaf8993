using System.Numerics;
using Drayline.MVVM.Models;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// What the map's mark of a tournament has more than the others: the time that is left, a trailer, a badge for a waiting reward, and
/// a shield that turns to show the brands that may enter.
/// </summary>
[Needs(typeof(RaceSelectionMark))]
public sealed class TournamentMark : Component
{
    /// <summary>Seconds of a half turn, and of the rest after a whole one.</summary>
    const float TurnTime = 1;

    Image _brandImage = null!;
    SceneObject _trailerImage = null!, _timeLeftPanel = null!, _tournamentEntryEndsPanel = null!;
    UITimerValue _timeLeftLabel = null!;
    readonly CompositeDisposable _bindings = [];
    TierTournamentModel? _tournament;
    RectTransform? _shield;
    Image? _sign;
    Vector3 _shieldScale;
    Sequence? _brandAnimation;

    /// <param name="tournament">None for a mark of other races, and while tournaments are closed to the player.</param>
    /// <param name="sign">What the shield shows between the brands.</param>
    public void Show(TierTournamentModel? tournament, RectTransform shield, Image sign)
    {
        (_tournament, _shield, _sign, _shieldScale) = (tournament, shield, sign, shield.LocalScale);
        _timeLeftPanel.ActiveSelf = tournament is not null;
        _trailerImage.ActiveSelf = false;
        Stop();
        if (IsRunning)
            Follow();
    }

    protected override void OnEnable() => Follow();

    protected override void OnDisable() => Stop();

    void Follow()
    {
        if (_tournament is not { } tournament)
            return;
        tournament.IsUpdated.Prepend(Unit.Default).Subscribe(_ =>
        {
            _trailerImage.ActiveSelf = tournament.Trailers.Count > 0;
            BrandChangingAnimation(TournamentBrands.Logos(tournament));
        }).AddTo(_bindings);
        Observable.EveryValueChanged(tournament, static one => (one.ServerCooldownTimerFinish.CurrentValue, one.ServerTimerFinish.CurrentValue, one.IsRewardWaiting))
            .Subscribe(_ => ShowTime(tournament)).AddTo(_bindings);
    }

    void Stop()
    {
        _bindings.Clear();
        BrandChangingAnimation([]);
    }

    void ShowTime(TierTournamentModel tournament)
    {
        Get<RaceSelectionMark>()!.NoticeCounter = tournament.IsRewardWaiting ? 1 : 0;
        _tournamentEntryEndsPanel.ActiveSelf = !tournament.IsCooldown.CurrentValue;
        _timeLeftLabel.Prefix = tournament.IsCooldown.CurrentValue ? "Windows/StartRace/Championship/CalculationResult" : "";
        if (tournament.IsFinished)
            _timeLeftLabel.TimerField.Text = LocalizationTerms.Windows_StartRace_Championship.TitleFinish;
        else
            _timeLeftLabel.SetSeconds((tournament.IsCooldown.CurrentValue ? tournament.ServerTimerFinish : tournament.ServerCooldownTimerFinish).CurrentValue);
    }

    void BrandChangingAnimation(List<Sprite> brands)
    {
        _brandAnimation?.Kill();
        if (_shield is not { } shield || _sign is not { } sign)
            return;
        (shield.LocalScale, sign.Object.ActiveSelf, _brandImage.Object.ActiveSelf) = (_shieldScale, true, false);
        if (brands.Count == 0)
            return;
        var next = 1;
        _brandAnimation = new Sequence()
            .Append(shield.ScaleTo(_shieldScale with { X = 0 }, TurnTime).With(Ease.InCubic))
            .Append(() =>
            {
                (sign.Object.ActiveSelf, _brandImage.Object.ActiveSelf) = (_brandImage.Object.ActiveSelf, sign.Object.ActiveSelf);
                if (_brandImage.Object.ActiveSelf)
                    _brandImage.Sprite = brands[next++ % brands.Count];
            })
            .Append(shield.ScaleTo(_shieldScale, TurnTime).With(Ease.OutCubic))
            .Wait(TurnTime);
        _brandAnimation.Of(this).Loop(-1);
    }
}
