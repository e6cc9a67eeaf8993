/*
 * Opens the help pages the way the game does, through HelpshiftComponent, and reads what
 * HelpWindow then shows. One test goes through articles and languages, the other through the
 * contact page with and without a support address. Addresses are only noted by the test game,
 * which lets the tests check what would have been opened.
 */
using System.Reflection;
using Drayline.Core;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class HelpTests : PlayerFixture
{
    [Fact]
    public void EveryPageHasItsTextAndRoomForItInEveryLanguage()
    {
        Begin();
        // The ids are read by reflection, so a question added to the class is tested without a
        // change here.
        var articles = typeof(HelpshiftQuestionIds).GetFields(BindingFlags.Public | BindingFlags.Static).Select(id => (string)id.GetValue(null)!);
        foreach (var id in articles.Concat(["Keys", "Losing", "Stutter", "Progress", "Accounts", "Reminders", "Data", "Trouble", "Contact"]))
        {
            HelpshiftComponent.Instance.onShowSingleFAQ(id);
            foreach (var language in Platform.Texts.Languages)
            {
                Platform.Texts.CurrentLanguage = language;
                // The frames let the open window take over the new language before its text is
                // measured.
                Player.Game.Frame(2);
                Assert.Equal(Translation.TextOrNone($"Help/{id}/Text"), TextOf("HelpWindow/_article"));
                Assert.DoesNotContain(Player.Game.Find("HelpWindow").GetAllBelow<Text>(), text => text.Overflows);
            }
        }
        Player.Key("Escape");
        Assert.Equal((false, true), (Shows("HelpWindow"), Shows("MainWindow")));
        Assert.Empty(Player.Game.OpenedAddresses);
    }

    [Fact]
    public void AConversationLeadsToTheSupportsPageOrSaysThatThereIsNone()
    {
        Begin();
        HelpshiftComponent.Instance.onShowConversationClick();
        Player.Wait(0.5);
        Assert.StartsWith("Nobody is listening", TextOf("HelpWindow/_article"));
        Assert.Equal(Folder.FullName, TextOf("HelpWindow/_folder"));
        Assert.Null(Player.Find("_buttonSupportPage"));

        SocialPages.Current = new() { Support = "https://example.com/help" };
        Click("Contact", "_buttonSupportPage");
        Assert.Equal(["https://example.com/help"], Player.Game.OpenedAddresses);
    }
}
