using System.Globalization;
using Drayline.Core.Events;
using Drayline.Core.States;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The player's profile: picture, name, rank and statistics.</summary>
public sealed class LocalProfileWindow : Window
{
    Text _labelPlayerName = null!, _rank = null!, _experience = null!;
    Bar _rankProgress = null!;
    Image _avatar = null!;
    UIButtonWithNotifications _buttonChangeAvatar = null!;

    public override string LocalizedName => "Windows/ProfileLocal/Title";

    /// <summary>Who has no name yet is the driver.</summary>
    public string? Nickname
    {
        set => _labelPlayerName.Text = string.IsNullOrEmpty(value) ? Translation.Text(LocalizationTerms.LocalCarDriver) : value;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        var player = Managers.Player;
        _buttonChangeAvatar.Object.ActiveSelf = ComingScreens.Offers<ChangeAvatarState>();
        OnClick(_buttonChangeAvatar, MenuEventHelper.ShowChangeAvatarWindow);
        player.AvatarModel.UnseenElements
            .Subscribe(unseen => _buttonChangeAvatar.NotificationCounter.Count = unseen.Count).AddTo(ActivateDisposables);
        player.AvatarModel.AvatarVisible
            .Subscribe(avatar => _avatar.Sprite = Platform.Ui.FindSprite("Sprites/Avatar/Face/" + avatar.Face)).AddTo(ActivateDisposables);
        Bind(player.Rank, rank => _rank.Text = (rank + 1).ToString(CultureInfo.InvariantCulture));
        Bind(player.ExperienceToNextRank, ShowExperience);

        if (Managers.Profiles.Current is not { } profile)
            return;
        Bind(profile.NicknameReactive, name => Nickname = name);
        Observable.FromEvent(static h => Platform.Texts.TextsChanged += h, static h => Platform.Texts.TextsChanged -= h)
            .Subscribe(_ => Nickname = profile.Nickname).AddTo(ActivateDisposables);
    }

    void ShowExperience((int Into, int Span) experience)
    {
        _rankProgress.Value = experience.Span > 0 ? (float)experience.Into / experience.Span : 0;
        _experience.Text = string.Create(CultureInfo.InvariantCulture, $"{experience.Into:N0} / {experience.Span:N0}");
    }

    public override bool OnBackKey()
    {
        CommonEventsHelper.ReturnToPreviousState();
        return true;
    }
}
