/*
 * Ties the controls of the settings screen to the player's preferences. Each activation sets up
 * the bindings anew through _Bind for toggles, _While for what follows a preference and _On for
 * clicks, and puts their subscriptions into ActivateDisposables. Clicks mostly just write a
 * preference, and the _While subscriptions then redraw what depends on it. Links come from
 * SocialPages, where an empty address disables or hides its button.
 */
using Drayline.Core.Events;
using Velmora.Engine.UI;
using static Drayline.Core.Translation;

namespace Drayline.UI.Windows;

/// <summary>Sound, units, language, help: every control shows a preference and changes it at once.</summary>
public sealed class SettingsWindow : Window
{
    UIToggle soundEffects = null!, music = null!, notifications = null!, ccpaToggle = null!;
    UIButton isImperialSystem = null!, languageButton = null!, redeemCodeButton = null!, ccpaButton = null!;
    UIButtonWithNotifications buttonSupport = null!;
    UIButton _buttonFollowFacebook = null!, _buttonFollowInstagram = null!, _buttonFollowTwitter = null!, _buttonFollowReddit = null!;
    RectTransform ccpaBlock = null!, _ccpaToggleRow = null!, _ccpaButtonRow = null!, _followUs = null!;
    Text _version = null!;

    public override string LocalizedName => "Windows/Settings/Title";

    protected override void OnActivate()
    {
        base.OnActivate();
        var preferences = PlayerPreferencesSingleton.Instance;

        soundEffects.MuteSound = true;
        // The preference stores mute while the toggle shows sound, hence inverted; the same holds
        // for music.
        _Bind(soundEffects, preferences.SoundMute, inverted: true);
        _Bind(music, preferences.MusicMute, inverted: true);
        _Bind(notifications, preferences.NotificationsEnabled);
        _Bind(ccpaToggle, preferences.CCPANotShare);

        _While(preferences.CCPANeedToBeVisible, isNeeded => ccpaBlock.Object.ActiveSelf = isNeeded);
        // Exactly one of the two rows is visible: the button until the player refuses, then the
        // toggle that can take the refusal back.
        _While(preferences.CCPANotShare, isRefused =>
        {
            _ccpaToggleRow.Object.ActiveSelf = isRefused;
            _ccpaButtonRow.Object.ActiveSelf = !isRefused;
        });
        _On(ccpaButton, () =>
        {
            SocialPages.Open(SocialPages.Current.Privacy);
            // Setting the preference is enough to swap the rows and turn the toggle on, as both
            // follow it.
            preferences.CCPANotShare.Value = true;
        });

        _While(preferences.IsImperialSystem, isImperial =>
            isImperialSystem.Term = isImperial ? "Race/SpeedUnitMPH" : "Race/SpeedUnitKPH");
        // Only the preference is flipped here; the label changes through the subscription above.
        _On(isImperialSystem, () => preferences.IsImperialSystem.Value = !preferences.IsImperialSystem.Value);
        // Without a support address the button stays visible but cannot be pressed.
        buttonSupport.Interactable = SocialPages.Current.Support.Length > 0;
        _On(buttonSupport, () => SocialPages.Open(SocialPages.Current.Support));
        _On(languageButton, MenuEventHelper.ShowLanguageSelectWindow);
        _On(redeemCodeButton, MenuEventHelper.ShowPromoCodeWindow);

        _version.Text = $"{Text("Windows/Profile/Statistics/ApplicationVersion")} {Platform.Application.Version}";
        _ShowPages();
    }

    void _ShowPages()
    {
        var pages = SocialPages.Current;
        var any = false;
        foreach (var (button, address) in new[]
        {
            (_buttonFollowFacebook, pages.News), (_buttonFollowInstagram, pages.Pictures),
            (_buttonFollowTwitter, pages.ShortNews), (_buttonFollowReddit, pages.Forum),
        })
        {
            // The assignment yields the visibility it sets, so any becomes true as soon as one
            // address is not empty.
            any |= button.Object.ActiveSelf = address.Length > 0;
            _On(button, () => SocialPages.Open(address));
        }
        // The whole block goes when all four addresses are empty.
        _followUs.Object.ActiveSelf = any;
    }

    public override bool OnBackKey()
    {
        CommonEventsHelper.ReturnToPreviousState();
        return true;
    }

    /// <summary>
    /// Comparing with inverted serves both directions, as it undoes itself. With inverted true, a
    /// mute of true gives true != true, so the toggle is off; switching it on gives a mute of
    /// false. With inverted false the value passes unchanged.
    /// </summary>
    void _Bind(UIToggle toggle, Value<bool> preference, bool inverted = false) =>
        toggle.IsOn.TwoWayBinding(preference, isOn => isOn != inverted, value => value != inverted).AddTo(ActivateDisposables);

    void _While(Value<bool> preference, Action<bool> show) => preference.Subscribe(show).AddTo(ActivateDisposables);
    void _On(UIButton button, Action action) => button.OnClickAsObservable.Subscribe(_ => action()).AddTo(ActivateDisposables);
}
