/*
 * Ties the controls of the settings window to stored preferences, the application and the quality
 * manager. OnActivate goes through the sections one by one, and the two BindSetting overloads do
 * the common work for toggles and sliders. Values are put into most controls without notice, so
 * that showing one is not taken for a choice by the player. The subscriptions made directly here
 * are handed to ActivateDisposables, which ties them to the activation and not to the life of the
 * window.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Velmora.Engine.UI;
using Velmora.Services.Analytics;

namespace Drayline.UI.Windows;

/// <summary>Sound, units, language, picture, help: every control shows a preference and changes it at once.</summary>
public sealed class SettingsWindow : Window
{
    UIToggle _soundEffects = null!, _music = null!, _notifications = null!, _ccpaToggle = null!, _fullScreen = null!;
    Slider _soundLevel = null!, _musicLevel = null!;
    DropDown _quality = null!;
    UIButton _isImperialSystem = null!, _languageButton = null!, _redeemCodeButton = null!, _ccpaButton = null!;
    Toggle _miles = null!, _kilometres = null!;
    UIButtonWithNotifications _buttonSupport = null!;
    UIButton _buttonFollowFacebook = null!, _buttonFollowInstagram = null!, _buttonFollowTwitter = null!, _buttonFollowReddit = null!;
    RectTransform _ccpaBlock = null!, _ccpaToggleRow = null!, _ccpaButtonRow = null!, _followUs = null!;
    Text _version = null!;

    public override string LocalizedName => "Windows/Settings/Title";

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    protected override void OnActivate()
    {
        base.OnActivate();
        BindSound();
        BindSetting(_notifications, Preferences.NotificationsEnabled);
        BindPrivacy();
        // One preference drives both toggles, so they cannot disagree: true lights miles and puts
        // out kilometres. The button below only flips the preference, and the toggles follow from
        // here.
        Bind(Preferences.IsImperialSystem, isImperial => (_miles.Value, _kilometres.Value) = (isImperial, !isImperial));
        OnClick(_isImperialSystem, static () => Preferences.IsImperialSystem.Value = !Preferences.IsImperialSystem.Value);
        OnClick(_languageButton, MenuEventHelper.ShowLanguageSelectWindow);
        BindFullScreen();
        BindQuality();
        BindHelp();
        BindPages();
    }

    public override bool OnBackKey()
    {
        // An open quality list takes the back key for itself; it needs another press to leave the
        // window.
        if (_quality.IsOpen)
            _quality.Close();
        else
            CommonEventsHelper.ReturnToPreviousState();
        return true;
    }

    /// <summary>
    /// The preferences store muting while the toggles show sound, hence the inversion. For the
    /// sample click, the first level reported is skipped, so that opening the window stays silent,
    /// and while the slider is dragged at most one click is let through every 0.12 seconds.
    /// </summary>
    void BindSound()
    {
        _soundEffects.MuteSound = true;
        BindSetting(_soundEffects, Preferences.SoundMute, inverted: true);
        BindSetting(_music, Preferences.MusicMute, inverted: true);
        BindSetting(_soundLevel, Preferences.SoundLevel, Preferences.SoundMute);
        BindSetting(_musicLevel, Preferences.MusicLevel, Preferences.MusicMute);

        // The music can be heard anyway; the sounds need a sample.
        Preferences.SoundLevel.Skip(1).ThrottleFirst(TimeSpan.FromSeconds(0.12))
            .Subscribe(static _ => UISounds.Play(SoundsEnum.Click)).AddTo(ActivateDisposables);
    }

    void BindPrivacy()
    {
        OstrelAnalytics.CheckCCPA();
        BindSetting(_ccpaToggle, Preferences.CCPANotShare);
        Bind(Preferences.CCPANeedToBeVisible, isNeeded => _ccpaBlock.Object.ActiveSelf = isNeeded);
        // The two rows take turns. At first only the button is shown; pressing it opens the
        // privacy page and sets the preference, which swaps in the toggle. Switching that off
        // brings the button back.
        Bind(Preferences.CCPANotShare, isRefused =>
        {
            _ccpaToggleRow.Object.ActiveSelf = isRefused;
            _ccpaButtonRow.Object.ActiveSelf = !isRefused;
        });
        OnClick(_ccpaButton, static () =>
        {
            SocialPages.Open(SocialPages.Current.Privacy);
            Preferences.CCPANotShare.Value = true;
        });
    }

    void BindFullScreen()
    {
        // A key switches it too.
        var application = Platform.Application;
        _fullScreen.SetWithoutNotice(application.IsFullScreen);
        // The property is watched for changes, so the toggle also follows a switch made outside
        // this window.
        _fullScreen.IsOn.TwoWayBinding(
            Observable.EveryValueChanged(application, static watched => watched.IsFullScreen),
            isOn => _fullScreen.IsOn.Value = isOn, static isOn => isOn, isOn => application.IsFullScreen = isOn, static isOn => isOn)
            .AddTo(ActivateDisposables);
    }

    /// <summary>What is kept is the distance from the group that the game would choose, so it still fits when that one changes.</summary>
    void BindQuality()
    {
        var manager = Managers.QualityManager;
        var groups = ConfigManager.HardwareConfig.QualitySettingsGroupsInfo.QualitySettingsGroups.Select(static group => group.Name).ToList();
        // Gives -1 when the active group is not in the list; the drop-down is then locked, as no
        // distance could be reckoned from it.
        int Current() => groups.IndexOf(manager.QualitySettingsGroupInfoName.Value);

        // Keeps the order of the groups, because the chosen index is used as an index into them. A
        // group without a translation shows its plain name.
        _quality.Options = [.. groups.Select(static name => Translation.TextOrNone("Labels/Quality/" + name) ?? name)];
        _quality.Interactable = Current() >= 0;
        // Without notice, as the handler below changes this name itself and would otherwise be
        // called again between its two writes.
        Bind(manager.QualitySettingsGroupInfoName, _ => _quality.SetWithoutNotice(Current()));
        Observable.FromEvent<int>(choose => _quality.ValueChanged += choose, choose => _quality.ValueChanged -= choose)
            .Subscribe(chosen =>
            {
                // Clearing the bias first makes Current() give the game's own choice, which relies
                // on the manager updating the name at once. If that is 2 and the player picks 0,
                // then 0 - 2 stores -2. With an old bias of -1 left in place, Current() would be 1
                // and the result a wrong -1.
                manager.QualitySettingsGroupInfoBias.Value = 0;
                manager.QualitySettingsGroupInfoBias.Value = chosen - Current();
            })
            .AddTo(ActivateDisposables);
    }

    void BindHelp()
    {
        var support = HelpshiftComponent.Instance;
        OnClick(_buttonSupport, support.onShowFAQClick);
        support.KeepCheckingNotificationCount().AddTo(ActivateDisposables);
        Bind(support.AvailableNews, count => _buttonSupport.NotificationCounter.Count = count);
        OnClick(_redeemCodeButton, MenuEventHelper.ShowPromoCodeWindow);
        _version.Text = $"{Translation.Text("Windows/Profile/Statistics/ApplicationVersion")} {BuildInfoManifest.FullVersion}";
    }

    void BindPages()
    {
        var pages = SocialPages.Current;
        var any = false;
        foreach (var (button, address) in new[]
        {
            (_buttonFollowFacebook, pages.News), (_buttonFollowInstagram, pages.Pictures),
            (_buttonFollowTwitter, pages.ShortNews), (_buttonFollowReddit, pages.Forum),
        })
        {
            // An empty address hides its button. The assignment runs even when any is already
            // true, since |= does not short-circuit; the whole block disappears only if no address
            // is filled.
            any |= button.Object.ActiveSelf = address.Length > 0;
            OnClick(button, () => SocialPages.Open(address));
        }
        _followUs.Object.ActiveSelf = any;
    }

    void BindSetting(UIToggle toggle, Value<bool> preference, bool inverted = false)
    {
        // Showing what is stored is no click.
        toggle.SetWithoutNotice(preference.Value != inverted);
        // Comparing with inverted undoes itself, so the same expression serves both directions.
        // For a mute preference, stored true shows as off, and switching on writes true != true,
        // which is false.
        toggle.IsOn.TwoWayBinding(preference, isOn => isOn != inverted, value => value != inverted).AddTo(ActivateDisposables);
    }

    /// <summary>
    /// Muting only locks the slider; the level stays stored and is there again afterwards. A level
    /// coming from the preference is shown without notice, so it is not written back.
    /// </summary>
    void BindSetting(Slider slider, Value<float> level, Value<bool> isMuted)
    {
        Bind(level, slider.SetWithoutNotice);
        Bind(isMuted, muted => slider.Interactable = !muted);
        Observable.FromEvent<float>(store => slider.ValueChanged += store, store => slider.ValueChanged -= store)
            .Subscribe(value => level.Value = value).AddTo(ActivateDisposables);
    }
}
