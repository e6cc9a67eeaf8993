using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.Debugging;

sealed class DailySamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["DailyRewardWindow"] = async () =>
        {
            await Backend.AdminProfileModifyDailyRewardDay(2);
            MenuEventHelper.ShowDailyRewardWindow();
        },
        ["ChallengesWindow"] = Do(MenuEventHelper.ShowChallenge),
        ["ChallengesNotificationWindow"] = Do(CompleteChallenge),
        ["MailWindow"] = Do(FillMailbox),
        ["PromoCodeWindow"] = () => Then("SettingsWindow", MenuEventHelper.ShowPromoCodeWindow),
    };

    // These two change the profile in the game only; the next login puts it right.
    static void CompleteChallenge()
    {
        var profile = Managers.Profiles.Current!;
        PlayerPreferencesSingleton.Instance.ShownChallengeNotifications.Clear();
        profile.DailyQuests[^1].Completed = true;
        profile.RaiseProfileChanged();
    }

    static void FillMailbox()
    {
        var profile = Managers.Profiles.Current!;
        var contents = new ChestContains { Silver = 5000, Gold = 15, Items = [ConfigManager.AdditionalConfig.Items[0].ItemId] };
        profile.MailBox.AddRange(((string[])["Repair", "Gift", "Prize"]).Select(name =>
            new MailBoxMessageServerData { MBMUID = name, Title = name, Text = name + "Text", Type = "Info", Contains = contents }));
        profile.RaiseProfileChanged();
        MenuEventHelper.ShowMailWindow();
    }
}
