using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Common;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// The bar above the screens: way back, settings, profile, title, fuel and money. Each state says which parts it shows and
/// where the way back leads.
/// </summary>
public sealed class TopPanel : Window
{
    /// <summary>All that a player sees who has no truck yet.</summary>
    const TopPanelState BeforeFirstTruck = TopPanelState.BackButton | TopPanelState.WindowName | TopPanelState.Profile | TopPanelState.FinanceBar;

    UIButton _buttonBack = null!;
    UIButtonWithNotifications _buttonSettings = null!, _buttonProfile = null!;
    ProfileBar _barProfile = null!;
    Localized _windowName = null!;
    FuelBar _barFuel = null!;
    FinanceBar _barFinance = null!;
    Common.RouletteBar _barRoulette = null!;
    Image _avatar = null!;
    SceneObject _roomAfterName = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.TopPanel;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    /// <summary>What is shown now.</summary>
    public Value<TopPanelState> State { get; } = new(TopPanelState.None);

    /// <summary>None leads to the home screen.</summary>
    public Action? CustomBackAction { get; set; }

    public UIButton ButtonBack => _buttonBack;

    // Where rewards fly to.
    public RectTransform CashLabelTransform => _barFinance.CashLabelTransform;
    public RectTransform GoldLabelTransform => _barFinance.GoldLabelTransform;
    public RectTransform RespectLabelTransform => _barProfile.RespectLabelTransform;
    public RectTransform FuelLabelTransform => _barFuel.RectTransform;
    public RectTransform RouletteChipsTransform => _barRoulette.ChipsLabelTransform;

    public bool IsShopButtonVisible { set => _barFinance.IsShopButtonVisible = value; }
    public bool IsFuelReserveEnabled { set => _barFuel.IsButtonEnabled = value; }

    public void Setup(TopPanelState state)
    {
        var hasTruck = Managers.Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.TruckBuy);
        IsShopButtonVisible = hasTruck;
        if (!hasTruck)
            state &= BeforeFirstTruck;
        _buttonBack.Object.ActiveSelf = state.Includes(TopPanelState.BackButton);
        _buttonSettings.Object.ActiveSelf = state.Includes(TopPanelState.Settings);
        _barProfile.Object.ActiveSelf = state.Includes(TopPanelState.Profile);
        _windowName.Object.ActiveSelf = state.Includes(TopPanelState.WindowName);
        _roomAfterName.ActiveSelf = state.Includes(TopPanelState.WindowName) && state.Includes(TopPanelState.Profile);
        _barFuel.Object.ActiveSelf = state.Includes(TopPanelState.FuelBar);
        _barFinance.Object.ActiveSelf = state.Includes(TopPanelState.FinanceBar);
        _barRoulette.Object.ActiveSelf = state.Includes(TopPanelState.RouletteBar);
        State.Value = state;
    }

    public void SetBackButtonAction(Action? action) => CustomBackAction = action;

    public void SetCurrentWindowName(string term) => _windowName.Term = term;

    /// <summary>Written once; it does not follow a change of the language.</summary>
    public void SetCurrentWindowName(string term, IReadOnlyDictionary<string, string> parameters)
    {
        _windowName.Term = "";
        _windowName.Target!.Text = Translation.Text(term, parameters);
    }

    public void SetFinanceBarAction(Action? goldAction, Action? cashAction) => _barFinance.SetAction(goldAction, cashAction);

    /// <summary>
    /// The bars keep what they show until <see cref="PlayProfileChangedAnimation"/>. Whoever holds them lets go again, however
    /// the work ends.
    /// </summary>
    public void SetIgnoreNextProfileChange()
    {
        _barFinance.SetIgnoreNextProfileChange();
        _barProfile.SetIgnoreNextProfileChange();
        _barFuel.SetIgnoreNextProfileChange();
    }

    /// <inheritdoc cref="FinanceBar.ShowBeforeReward"/>
    public void ShowBeforeReward(int cash, int gold) => _barFinance.ShowBeforeReward(cash, gold);

    /// <summary>Counts from what was held back to what is true now.</summary>
    public void PlayProfileChangedAnimation()
    {
        _barFinance.PlayProfileChangedAnimation();
        _barProfile.PlayProfileChangedAnimation();
        _barFuel.PlayProfileChangedAnimation();
    }

    /// <summary>Name and rank stay bright either way: the button only covers them.</summary>
    public void SetProfileButtonInteractable(bool interactable) => _buttonProfile.Interactable = interactable;

    protected override void OnActivate()
    {
        base.OnActivate();
        CustomBackAction = null;
        OnClick(_buttonBack, BackAction);
        OnClick(_buttonSettings, () => MenuEventHelper.ShowSettingsWindow());
        OnClick(_buttonProfile, MenuEventHelper.ShowProfileLocalWindow);
        var avatars = Managers.Player.AvatarModel;
        avatars.AvatarVisible.Subscribe(avatar => _avatar.Sprite = Platform.Ui.FindSprite("Sprites/Avatar/Face/" + avatar.Face) ?? _avatar.Sprite)
            .AddTo(ActivateDisposables);
        Bind(avatars.UnseenElements, unseen => _buttonProfile.NotificationCounter.Count = unseen.Count);
        Bind(HelpshiftComponent.Instance.AvailableNews, count => _buttonSettings.NotificationCounter.Count = count);
        Bind(Managers.Tutorial.IsFinished, UpdateButtonsState);
    }

    public override bool OnBackKey()
    {
        if (!_buttonBack.Object.IsActive)
            return false;
        BackAction();
        return true;
    }

    void BackAction() => (CustomBackAction ?? MenuEventHelper.ShowHomeMenu)();

    void UpdateButtonsState(bool isTutorialFinished)
    {
        _buttonSettings.Interactable = isTutorialFinished;
        SetProfileButtonInteractable(isTutorialFinished);
    }
}
