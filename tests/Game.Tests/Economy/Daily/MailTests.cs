using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;
using Velmora.Utils;

namespace Drayline.Game.Tests.Economy.Daily;

public sealed class MailTests : IDisposable
{
    const string GiftCode = "hauler2024";

    readonly DailyStage stage = new();

    SoftwarePlayer Player => stage.Player;

    static IEnumerable<string> Letters => Managers.Player.MailModel.Letters.Select(static letter => letter.UID);

    static InputField Field => DailyStage.Window<PromoCodeWindow>().Object.GetBelow<InputField>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ACodeBringsOneLetterWhosePartFitsTheTruck()
    {
        Assert.Null(Player.Find("_buttonMail"));
        Send(GiftCode);
        Player.Until(() => stage.Shows("MailWindow"), atMost: 5, "the letter");
        Player.Wait(1);
        Player.Key("Escape");
        Player.Click("_buttonMail");
        stage.DoubleClick("_buttonCollect");
        Player.Wait(2);
        Assert.DoesNotContain("Home Menu", Player.State);
        stage.TakeCards();

        Assert.Empty(Letters);
        Assert.Contains("Home Menu", Player.State);
        var part = ConfigManager.AdditionalConfig.FindItem(Assert.Single(DailyStage.Profile.Items).ItemId)!;
        Assert.Equal(Managers.Player.SelectedCarModel.CurrentValue!.TruckConfigServerData!.Brand, part.Brand);
        stage.AssertAgreesWithTheServer();

        Send(GiftCode);
        Player.Until(() => stage.Shows("CharacterMessageWindow"), atMost: 5, "the word that it is used");
    }

    [Fact]
    public void ReturnTakesALetterAlsoForWhoeverCameByTheKeys()
    {
        Send(GiftCode);
        OpenByTheKeys();
        // From the title of the open letter Return leads to the button.
        Player.Key("Tab");
        Platform.Ui.Focus.Current = DailyStage.Window<MailWindow>().Object.GetBelow<CellButton>();
        Player.Key("Return");
        Assert.Same(Player.Find("_buttonCollect"), Platform.Ui.Focus.Current);

        OpenByTheKeys();
        Player.Key("Return");
        stage.TakeCards();
        Assert.Empty(Letters);

        void OpenByTheKeys()
        {
            Player.Until(() => stage.Shows("MailWindow"), atMost: 5, "the letter");
            Player.GoHome();
            Player.Key("Tab");
            Platform.Ui.Focus.Current = Player.Find("_buttonMail");
            Player.Key("Return");
            Player.Until(() => stage.Shows("MailWindow"), atMost: 5, "the letter again");
            Player.Wait(1);
        }
    }

    [Fact]
    public void TheShopTakesCodesTooAndTheirLetterLeadsHome()
    {
        Player.Click("_buttonChests");
        Player.Click("tabPromoCode");
        Player.Wait(1);
        Player.Click("_inputField");
        DailyStage.Window<ShopWindow>().Object.GetBelow<InputField>()!.Insert(GiftCode);
        Player.Click("_buttonSubmit");
        Player.Until(() => stage.Shows("MailWindow"), atMost: 5, "the letter");

        Player.Click("_buttonBack");

        Player.Until(() => Player.State.Contains("Home Menu"), atMost: 2, "the home screen");
    }

    [Fact]
    public void OnlyAWholeCodeCanBeSentAndOnlyARefusalIsCalledWrong()
    {
        ErrorLog.Expect("no answer");
        OpenForm();
        foreach (var code in (string[])["", "HAULER24", "HAULER20245", "HAULER 2024", "HAULER-202", "ГРУЗОВИК24", "HAULER２０２４", "\"}{__schema", new('A', 100_000)])
        {
            Field.Text = "";
            Field.Insert(code);
            Assert.Null(Player.Find("_buttonSubmit"));
        }

        DailyStage.GiveNoAnswerTo("profile_redeem_code");
        Field.Text = "";
        Field.Insert(" NOSUCHCODE\n");
        Player.Click("_buttonSubmit");
        Player.Wait(2);
        Assert.False(stage.Shows("CharacterMessageWindow"));

        Player.Click("_buttonSubmit");
        Player.Until(() => stage.Shows("CharacterMessageWindow"), atMost: 5, "the word that it is wrong");
        Player.Wait(0.5);
        Player.Key("Return");
        Player.Until(() => Field.IsEditing, atMost: 2, "the code to be written again");
    }

    [Fact]
    public void ALetterStaysWithoutAnAnswerAndItsButtonWorksAgain()
    {
        Send(GiftCode);
        DailyStage.GiveNoAnswerTo("profile_mailbox_read");
        Player.Click("_buttonCollect");
        Player.Wait(2);
        Assert.Single(Letters);
        Assert.False(stage.Shows("CharacterChestCollectWindow"));

        Player.Click("_buttonCollect");
        stage.TakeCards();
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void TheLettersFollowTheMailboxAndAnImportantOneOpensItOnce()
    {
        Deliver(Message("a"), Message("bad", type: "Bill"), Message("b", "Repair", isImportant: true), Message("c", "Prize"));
        Assert.Equal(["a", "b", "c"], Letters);
        Player.Until(() => stage.Shows("MailWindow"), atMost: 2, "the important letter");
        Assert.Contains("repair", stage.Text("MailWindow/_letterPanel/_localizedTitle"));

        Deliver(Message("c", "Prize"), Message("d", isImportant: true));
        Assert.Equal(["c", "d"], Letters);
        Assert.Contains("prize", stage.Text("MailWindow/_letterPanel/_localizedTitle"));

        Player.GoHome();
        Player.Wait(3);
        Assert.Contains("Home Menu", Player.State);
    }

    [Fact]
    public void TheArrowsLeadThroughFiftyLetters()
    {
        Deliver([.. Enumerable.Range(0, 50).Select(static number => Message($"{number}", number == 49 ? "Prize" : "Gift"))]);
        MenuEventHelper.ShowMailWindow();
        Player.Wait(1);

        Assert.NotNull(Player.Find("ILetter_1"));
        for (var presses = 0; presses < 49; presses++)
        {
            Player.Key("Down");
            Player.Wait(0.1);
        }

        Assert.Contains("prize", stage.Text("MailWindow/_letterPanel/_localizedTitle"));
    }

    [Fact]
    public void APictureComesOnceAndOnlyIfItIsSmallAndFromTheWeb()
    {
        var icon = Path.Combine(ContentFolder.Path, "ui", "icon.png");
        var good = File.ReadAllBytes(icon);
        var photo = File.ReadAllBytes(Path.Combine(ContentFolder.Path, "sprites", "map", "background_loading.jpg"));
        byte[] huge = [.. good[..16], 0, 0, 255, 255, .. good[20..]];
        var bodies = new Dictionary<string, byte[]> { ["good"] = good, ["photo"] = photo, ["huge"] = huge, ["cut"] = good[..60], ["text"] = [.. "<html>"u8] };
        List<string> asked = [];
        DailyStage.Intercept(call =>
        {
            if (!call.Url.Contains("pictures.test") && !call.Url.StartsWith("file", StringComparison.Ordinal))
                return null;
            asked.Add(call.Url.Split('/')[^1]);
            return bodies.TryGetValue(asked[^1], out var body)
                ? Task.FromResult(new HttpAnswer(default, 200, body, new Dictionary<string, string>(), ""))
                : new TaskCompletionSource<HttpAnswer>().Task;
        });
        string[] addresses = [.. bodies.Keys.Append("good").Select(static name => "https://pictures.test/" + name), new Uri(icon).AbsoluteUri, "no address"];
        Deliver([.. addresses.Select(static (address, number) => Message($"{number}", picture: address))]);

        var hasPicture = Managers.Player.MailModel.Letters.Select(letter => Player.Game.Await(letter.LoadPictureAsync(default), atMost: 60) is not null);

        Assert.Equal([true, true, false, false, false, true, false, false], hasPicture.ToArray());
        Assert.Equal(bodies.Keys, asked);

        Deliver(Message("slow", picture: "http://pictures.test/never"));
        MenuEventHelper.ShowMailWindow();
        Player.Until(() => Player.Find("_buttonOk") is not null, atMost: 2, "the letter without its picture");
        Player.GoHome();
    }

    static MailBoxMessageServerData Message(string id, string name = "Gift", string type = "Info", bool isImportant = false, string picture = "") =>
        new() { MBMUID = id, Title = name, Text = name + "Text", Type = type, Important = isImportant, PicUrl = picture };

    static void Deliver(params MailBoxMessageServerData[] mailbox)
    {
        DailyStage.Profile.MailBox = [.. mailbox];
        DailyStage.Profile.RaiseProfileChanged();
    }

    void OpenForm()
    {
        Player.Click("_buttonSettings");
        Player.Click("_redeemCodeButton");
        Player.Until(() => stage.Shows("PromoCodeWindow"), atMost: 2, "the form");
        Player.Wait(1);
    }

    void Send(string code)
    {
        OpenForm();
        Assert.True(Field.IsEditing);
        Field.Insert(code);
        Player.Key("Return");
    }
}
