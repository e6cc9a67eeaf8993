using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.UI;

/// <summary>How the screens of the tournaments write their players and prizes.</summary>
public static class TournamentTexts
{
    /// <summary>From so many seconds on, the time that is left to take a reward is shown.</summary>
    public const int RewardWarningSeconds = 179;

    public static string Time(int milliseconds) =>
        Translation.Text("Seconds", (milliseconds / 1000.0).ToString("F3", Languages.Numbers));

    public static string OtherNickname(string? name) => string.IsNullOrEmpty(name) ? LocalizationTerms.OtherCarDriver : name;

    static string OwnNickname(string? name) => string.IsNullOrEmpty(name) ? LocalizationTerms.LocalCarDriver : name;

    public static string Truck(TruckServerData? truck) =>
        truck is null ? "" : $"{new Rewards.CollectibleTruck(truck).TruckName} {TextMeshStyles.TruckStars(truck.Stars)}";

    public static string Reward(DailyTournamentPositionReward reward) => string.Join("   ",
        reward.RewardData.Where(static part => part.Value > 0).Select(static part => TextMeshStyles.Format(part.Key, part.Value)));

    /// <summary>The places from <paramref name="first"/> up to, and without, <paramref name="end"/>, both counted from 0.</summary>
    public static string Places(int first, int end) =>
        end - first > 1 ? Translation.Text("Labels/PlaceRange", first + 1, end) : Translation.Text("Labels/PlaceNumber", first + 1);

    /// <summary>The player's own name and avatar follow their changes until the result is disposed; those of others are as listed.</summary>
    public static IDisposable ShowIdentity(DailyTournamentPlayer player, bool isSelf, Action<string> showName, UIAvatarCustomizable avatar)
    {
        if (!isSelf || Managers.Profiles.Current is not { } profile)
        {
            showName(OtherNickname(player.Nickname));
            avatar.Avatar = player.WholeAvatar();
            return Disposable.Empty;
        }
        return Disposable.Combine(
            profile.NicknameReactive.AsUnitObservable().Merge(Translation.Changed).Subscribe(_ => showName(OwnNickname(profile.Nickname))),
            Managers.Player.AvatarModel.AvatarVisible.Subscribe(shown => avatar.Avatar = shown));
    }
}
