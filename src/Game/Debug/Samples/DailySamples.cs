/*
 * Leads to the windows for the daily reward, challenges, mail and promo codes. Where a window
 * needs a season, letters or a finished challenge, these are made up before it is due.
 */
using Drayline.Core.Events;
using Drayline.Server;

namespace Drayline.Debugging;

sealed class DailySamples : WindowSamples
{
    /// <summary>
    /// Joined delegates run in order, so the profile is filled before the window is shown.
    /// </summary>
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["DailyRewardWindow"] = async () =>
        {
            await Backend.AdminProfileModifyDailyRewardDay(2);
            MenuEventHelper.ShowDailyRewardWindow();
        },
        ["ChallengesWindow"] = Do((Action)SampleEvents.BeginSeason + MenuEventHelper.ShowChallenge),
        ["ChallengesNotificationWindow"] = Do(CompleteChallenge),
        ["MailWindow"] = Do((Action)SampleEvents.FillMailbox + (static () => MenuEventHelper.ShowMailWindow())),
        ["PromoCodeWindow"] = () => Then("SettingsWindow", MenuEventHelper.ShowPromoCodeWindow),
    };

    /// <summary>In the game only; the next login puts it right.</summary>
    static void CompleteChallenge()
    {
        var profile = Managers.Profiles.Current!;
        // TakeWhatWaits has entered every challenge type here as shown. The list is emptied before
        // the profile change is raised, or the notification would count as already seen.
        PlayerPreferencesSingleton.Instance.ShownChallengeNotifications.Clear();
        profile.DailyQuests[^1].Completed = true;
        profile.RaiseProfileChanged();
    }
}
