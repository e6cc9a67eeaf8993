/*
 * Shows the profile's cash and gold and counts them up when money comes in. Profile changes reach
 * the labels through _UpdateData, which stands back while the bar is held back or an animation
 * runs. PlayProfileChangedAnimation compares a stored FinanceStack with the current profile and
 * counts from the one to the other; ResetAnimateInfluence then brings sizes and sums back in line.
 * Listeners are added in OnEnable and removed in OnDisable, so both lists must match.
 */
using Drayline.Profiles;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Common;

/// <summary>Cash and gold, with the ways into the shop.</summary>
public sealed class FinanceBar : UIAbstractAnimProfileBar
{
    sealed record FinanceStack(int Cash, int Gold) : ProfileStack;

    /// <summary>
    /// Factor on the label's text size while it counts: a size of 30 grows to 48.
    /// </summary>
    const float Swell = 1.6f;

    Text _cash = null!, _gold = null!;
    UIButton _buttonShop = null!, _buttonCash = null!, _buttonGold = null!;
    Action? _actionGold, _actionCash;
    float _size;
    IProfilesManager? _profilesManager;

    /// <summary>Seconds.</summary>
    public float ButtonUpDuration { get; set; } = 0.2f;
    public float TextAnimDuration { get; set; } = 0.8f;
    public float ButtonDownDuration { get; set; } = 0.2f;

    public RectTransform CashLabelTransform => _cash.RectTransform;
    public RectTransform GoldLabelTransform => _gold.RectTransform;

    /// <summary>The plus, and a click on either sum.</summary>
    public bool IsShopButtonVisible
    {
        set
        {
            // The sums are only covered by their buttons, so that they stay bright without them.
            _buttonShop.Object.ActiveSelf = _buttonCash.Object.ActiveSelf = _buttonGold.Object.ActiveSelf = value;
        }
    }

    Profile? Profile => _profilesManager?.Current;

    public void SetAction(Action? goldAction, Action? cashAction) => (_actionGold, _actionCash) = (goldAction, cashAction);

    /// <summary>
    /// The resting size, taken before any animation changes it. It is read from the cash label and
    /// later applied to both.
    /// </summary>
    protected override void OnWake() => _size = _cash.Size;

    protected override void OnEnable()
    {
        _profilesManager = Managers.Profiles;
        _profilesManager.ProfileChanged += _UpdateData;
        // The sums are formatted text, so they are written again when the texts change.
        Platform.Texts.TextsChanged += ShowProfile;
        _buttonShop.OnClick.AddListener(ToGold);
        _buttonGold.OnClick.AddListener(ToGold);
        _buttonCash.OnClick.AddListener(ToCash);
        ShowProfile();
    }

    void ShowProfile()
    {
        if (Profile is { } profile)
            _UpdateData(profile);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_profilesManager != null)
            _profilesManager.ProfileChanged -= _UpdateData;
        Platform.Texts.TextsChanged -= ShowProfile;
        _buttonShop.OnClick.RemoveListener(ToGold);
        _buttonGold.OnClick.RemoveListener(ToGold);
        _buttonCash.OnClick.RemoveListener(ToCash);
    }

    /// <summary>Money that is on its way here is not counted yet. A bar that was held back in time shows that already.</summary>
    public void ShowBeforeReward(int cash, int gold)
    {
        if (IsHeldBack || !IsRunning || Profile is not { } now || cash == 0 && gold == 0)
            return;
        StopAnimation();
        // Goes back by what is still on its way: with 5000 cash in the profile and 500 coming, the
        // bar shows 4500. The same sums are queued, so that a later animation has them to start
        // from.
        var before = new FinanceStack(now.Silver - cash, now.Gold - gold);
        Stack.Enqueue(before);
        ShowCash(before.Cash);
        ShowGold(before.Gold);
    }

    void ToGold(UIButton _) => _actionGold?.Invoke();
    void ToCash(UIButton _) => _actionCash?.Invoke();

    void _UpdateData(Profile profile)
    {
        // A change that is skipped here is not lost, because the labels are filled from the
        // current profile when the animation ends.
        if (IsHeldBack || sequenceAnim is { IsActive: true })
            return;
        ShowCash(profile.Silver);
        ShowGold(profile.Gold);
    }

    void ShowCash(int amount) => _cash.Text = TextMeshStyles.CashTopPanelStyle(amount);
    void ShowGold(int amount) => _gold.Text = TextMeshStyles.GoldTopPanelStyle(amount);

    /// <summary>
    /// Without a profile both sums count as 0.
    /// </summary>
    protected override ProfileStack PopProfile() => new FinanceStack(Profile?.Silver ?? 0, Profile?.Gold ?? 0);

    public override void PlayProfileChangedAnimation()
    {
        if (TakeSnapshot<FinanceStack>() is not { } before || Profile is not { } now)
            return;
        var sequence = new Sequence();
        // Money that was spent is gone at once; only what comes in is counted.
        if (before.Cash < now.Silver)
            Count(sequence, _cash, before.Cash, now.Silver, ShowCash);
        else
            ShowCash(now.Silver);
        if (before.Gold < now.Gold)
            Count(sequence, _gold, before.Gold, now.Gold, ShowGold);
        else
            ShowGold(now.Gold);
        // If neither sum rose, the sequence is empty and the labels are right already. Then no
        // animation is noted, and later changes show at once.
        if (sequence.Duration > 0)
            sequenceAnim = sequence.Of(this).OnEnd(ResetAnimateInfluence);
    }

    /// <summary>
    /// Adds one label's count: it grows, counts and shrinks, by default in 0.2, 0.8 and 0.2
    /// seconds. Both labels insert from 0, so cash and gold run side by side in 1.2 seconds, not
    /// one after the other.
    /// </summary>
    void Count(Sequence sequence, Text label, int from, int to, Action<int> show)
    {
        // The old sum must stand there while the label grows, as the counting starts only after
        // that.
        show(from);
        sequence.Insert(0, label.Count(_size, _size * Swell, ButtonUpDuration, Grow));
        sequence.Insert(ButtonUpDuration, label.Count(from, to, TextAnimDuration, amount => show((int)amount)));
        sequence.Insert(ButtonUpDuration + TextAnimDuration, label.Count(_size * Swell, _size, ButtonDownDuration, Grow));

        // The bar grows with its sums, so that they cover neither their signs nor each other.
        void Grow(float to) => label.Size = to;
    }

    protected override void ResetAnimateInfluence()
    {
        // Cleared first, because _UpdateData below returns early while an animation is active.
        sequenceAnim = null;
        // Also puts right a label whose animation was stopped halfway through its swelling.
        _cash.Size = _gold.Size = _size;
        if (Profile is { } profile)
            _UpdateData(profile);
    }
}
