using Drayline.Core.Events;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>What the profile windows have in common: a name, and the ways to another name, another avatar and an account.</summary>
public abstract class BaseLocalProfileWindow : Window
{
    protected Text _labelPlayerName = null!;
    protected UIButton? _buttonChangeName;
    protected UIButtonWithNotifications? _buttonChangeAvatar;

    public override string LocalizedName => "Windows/ProfileLocal/Title";

    /// <summary>Who has no name yet is the driver.</summary>
    public string? Nickname
    {
        set => _labelPlayerName.Text = string.IsNullOrEmpty(value) ? LocalizationTerms.LocalCarDriver : value;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _labelPlayerName.IsPlain = true;
        OnClick(_buttonChangeName, () => _manager.GetWindow<ChangeNameWindow>().ChangeName());
        OnClick(_buttonChangeAvatar, MenuEventHelper.ShowChangeAvatarWindow);
        Bind(Managers.Player.AvatarModel.UnseenElements, unseen => _buttonChangeAvatar?.NotificationCounter.Count = unseen.Count);
        Object.GetBelow<SignInView>(alsoInactive: true)?.Connect(this);
    }

    /// <summary>Shows the player's own name, also after a change of it or of the language.</summary>
    protected void BindOwnNickname()
    {
        if (Managers.Profiles.Current is not { } profile)
            return;
        Bind(profile.NicknameReactive, name => Nickname = name);
        Bind(Translation.Changed, _ => Nickname = profile.Nickname);
    }

    public override bool OnBackKey()
    {
        CommonEventsHelper.ReturnToPreviousState();
        return true;
    }
}
