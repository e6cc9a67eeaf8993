/*
 * Times the ways to the calendar's present, a challenge's reward and a gift by mail. Each walk
 * first brings about what it needs, through a backend call, the player's preferences or the
 * profile's mailbox, and then clicks its way through. A click names the step, the button to press
 * and the button to wait for, so each step must end where the next one begins.
 */
using Drayline.Core;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI.Windows;
using Velmora.Engine.UI;
using static Drayline.Bench.Menus.GarageWalks;

namespace Drayline.Bench.Menus;

/// <summary>Ways to the rewards of a day. Each begins and ends on the home screen.</summary>
static class DailyWalks
{
    /// <summary>Seconds; each card stands for a while before the button comes.</summary>
    const double ForTwoCards = 8;

    const string Back = "TopPanel/_buttonBack", Collect = "CharacterChestCollectWindow/_buttonCollect";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("calendar", Calendar), ("challenges", Challenges), ("mail", Mail)];

    static async Task Calendar(TimedHand hand)
    {
        const string claim = "DailyRewardWindow/_buttonClaimReward";
        // The day is set at the backend before the window opens, so that a present can be claimed
        // whatever day the profile stood at.
        await Backend.AdminProfileModifyDailyRewardDay(3);
        await hand.Click("the calendar", "MainWindow/_buttonDailyReward", claim);
        await hand.Click("today's present", claim, Collect);
        await hand.Click("take the present", Collect, Back);
        await hand.Click("home from the calendar", Back, Home);
    }

    static async Task Challenges(TimedHand hand)
    {
        const string toast = "ChallengesNotificationWindow/_button", claim = "ChallengesWindow/_challenges/_takeRewardButton";
        var preferences = PlayerPreferencesSingleton.Instance;
        // A challenge already noted as shown would bring no toast, so the note is removed before
        // the playing time jumps to an hour.
        preferences.ShownChallengeNotifications.Remove(DailyQuestType.PlayTime);
        preferences.PlayingTime.Value = TimeSpan.FromHours(1);
        // The toast comes by itself and not after a click, so it is waited for without being
        // timed.
        await hand.Until(toast);
        await hand.Look("a toast");
        await hand.Click("the challenges", toast, claim);
        await hand.Click("a challenge's reward", claim, Collect);
        await hand.Click("take that reward", Collect, Back);
        await hand.Click("home from the challenges", Back, Home);
    }

    static async Task Mail(TimedHand hand)
    {
        const string send = "PromoCodeWindow/_buttonSubmit", gift = "MailWindow/_buttonCollect";
        var profile = Managers.Profiles.Current!;
        // The letters, numbered 0 to 49, go only into the profile the game holds in memory, to
        // give the mail window a long list.
        profile.MailBox.AddRange(Enumerable.Range(0, 50).Select(static number =>
            new MailBoxMessageServerData { MBMUID = $"{number}", Title = "Repair", Text = "RepairText", Type = "Info" }));
        // Filling the mailbox is followed by this notice, so that whoever listens to the profile
        // learns of the new letters.
        profile.RaiseProfileChanged();
        await hand.Click("fifty letters", "MainWindow/_buttonMail", "MailWindow/_buttonOk");
        await hand.Click("home from the mail", Back, Home);

        // The shop's tab is only opened and left again; the code itself is sent from the form in
        // the settings.
        await hand.Click("the shop for a code", "MainWindow/_buttonChests", "ShopWindow/tabPromoCode");
        await hand.Click("its tab", "ShopWindow/tabPromoCode", "ShopWindow/_inputField");
        await hand.Click("home from that tab", Back, Home);
        await hand.Click("settings for a code", "TopPanel/_buttonSettings", "SettingsWindow/_redeemCodeButton");
        await hand.Click("the form for a code", "SettingsWindow/_redeemCodeButton", "PromoCodeWindow/_inputField");
        // The text goes straight into the field, so no typing is part of any measured step.
        Managers.Windows.GetWindow<PromoCodeWindow>().Object.GetBelow<InputField>()!.Insert("HAULER2024");
        await hand.Click("send the code", send, gift);
        await hand.Click("the gift, card by card", gift, Collect, ForTwoCards);
        // Taking this gift ends on the home screen at once, while the rewards of the other walks
        // leave a window to go back from.
        await hand.Click("take the gift", Collect, Home);
    }
}
