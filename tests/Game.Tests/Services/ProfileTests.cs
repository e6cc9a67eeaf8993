/*
 * Plays the profile windows as a user would: changing the name, trying on avatars and signing
 * nothing away until a choice is applied. The tests press controls through the fixture and compare
 * the windows with the profile behind them. Some restart the game or ask the backend directly, to
 * see what is really kept. The letter tests need no player and build only a stage.
 */
using Drayline.Core;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class ProfileTests : PlayerFixture
{
    [Fact]
    public void TheFirstNameIsFreeAndTheNextIsPaidOnce()
    {
        Begin();
        var gold = Profile.Gold;
        Click("_buttonProfile", "_buttonChangeName");
        Type("Big Walt");
        Player.Key("Return");
        Player.Wait(1);
        Assert.Equal(("Big Walt", gold), (TextOf("LocalProfileWindow/_labelPlayerName"), Profile.Gold));

        Click("_buttonChangeName");
        // With no other name typed yet, there is nothing to pay for.
        Assert.Null(Player.Find("_buttonChangeForGold"));
        Type("Tess");
        Click("_buttonChangeForGold");
        // As after an answer that never came.
        Player.Game.Await(Backend.ChangeNickname("Tess", paid: true));
        // The same name was asked for twice as paid, yet the price has gone only once.
        Assert.Equal(("Tess", gold - ConfigManager.AdditionalConfig.Globals.NicknameChangeGold), (Profile.Nickname, Profile.Gold));

        Click("_buttonChangeName");
        Type("No Gold Left");
        Click("_buttonChangeForGold");
        Player.Key("Escape");
        Player.Wait(1);
        Assert.True(Shows("ChangeNameWindow"));
        // The first paid change used up the gold, so this one leaves the name as it was and its
        // window open.
        Assert.Equal("Tess", Profile.Nickname);
    }

    [Fact]
    public void ANameThatWillNotDoSaysWhyAndIsNotSent()
    {
        Begin();
        Click("_buttonProfile", "_buttonChangeName");
        // Length, symbols, letters and forbidden words each have a hint. Spaces alone or combining
        // marks alone hold no letter, and dots between the letters do not hide a word.
        foreach (var (name, hint) in new[]
        {
            ("ab", "_labelIncorrectLength"), (new string('W', 500), "_labelIncorrectLength"), ("a%b", "_labelIncorrectSymbol"),
            ("ab😀", "_labelIncorrectSymbol"), ("   ", "_labelNoLetters"), ("\u0301\u0308\u0301", "_labelNoLetters"),
            ("s.h.i.t", "_labelIncorrectName"),
        })
        {
            Type(name);
            Player.Key("Return");
            Player.Wait(0.2);
            Assert.True(Shows("ChangeNameWindow/" + hint), $"{hint} for \"{name}\"");
            // The 500 wide letters make this matter: even a refused text has to fit the field.
            Assert.False(Player.Game.Find("ChangeNameWindow/_inputFieldVisible").Get<Text>()!.Overflows);
        }
        Player.Key("Escape");
        Player.Wait(0.5);
        Assert.Equal((false, true, ""), (Shows("ChangeNameWindow"), Shows("LocalProfileWindow"), Profile.Nickname));
    }

    [Fact]
    public void ARefusedNameIsAFailureForWhoeverAsked()
    {
        Begin();
        var change = Backend.ChangeNickname("   ", paid: false);
        Click("_okButton");
        // One that nobody looked at would be reported while a later test runs.
        Assert.NotNull(change.Exception);
        Assert.Equal("", Profile.Nickname);
    }

    [Fact]
    public void ANameThatLooksLikeATagIsShownLetterByLetter()
    {
        using var stage = new Stage().WithWindows();
        const string name = "<size=900><lt>A";
        var text = stage.Build("<Text/>").Get<Text>()!;
        text.Text = $"<b>{TextMeshStyles.Plain(name)}</b>";
        stage.Game.Frame();
        // All 15 characters count: 10 of the size tag, 4 of the other and the A. The bold tags
        // around the name are still read as tags and add none.
        Assert.Equal(name.Length, text.LetterCount);
    }

    [Fact]
    public void AnAvatarIsTriedOnAndKeptOnlyWhenItIsApplied()
    {
        Begin();
        var avatars = Managers.Player.AvatarModel;
        var unseen = avatars.UnseenElements.CurrentValue.Count;
        Click("_buttonProfile", "_buttonChangeAvatar", "avatar_tier1_1");
        // Trying an avatar on is enough to mark it as seen, even though it is not applied.
        Assert.Equal(unseen - 1, avatars.UnseenElements.CurrentValue.Count);
        Player.Key("Escape");
        Click("_buttonChangeAvatar");
        // Leaving by Escape drops the preview, so the window opens again with the face that the
        // profile holds.
        Assert.Equal("avatar_free_1", avatars.AvatarPreview.CurrentValue.Face);

        Click("frame_tier4");
        Assert.Equal("Opens with tier 4", TextOf("HintWindow/_message"));
        Click("frame_tier1", "avatar_free_3", "_buttonApplyChanges");
        Assert.True(Shows("LocalProfileWindow"));
        Player.StartAgain();
        Player.GoHome();
        // After the restart the choice comes from what was saved. The badge was not touched and
        // stays the free one.
        Assert.Equal(new Avatar { Face = "avatar_free_3", Frame = "frame_tier1", Badge = "badge_free" }, Profile.Avatar);
    }

    [Fact]
    public void AnUnknownAvatarIsShownAsTheFreeOneAndCanBeChanged()
    {
        Begin();
        Profile.Avatar = new Avatar { Face = "avatar_next_year", Frame = "../x", Badge = "" };
        Profile.RaiseProfileChanged();
        Click("_buttonProfile");
        Assert.All(Player.Game.Find("LocalProfileWindow").GetBelow<UIAvatarCustomizable>()!.Object.GetAllBelow<Image>().Skip(1),
            image => Assert.NotNull(image.Sprite));
        Click("_buttonChangeAvatar", "badge_tier1", "_buttonApplyChanges");
        // Only the badge was chosen. Applying it also replaces the unknown face and frame by the
        // free ones, so the bad names do not stay in the profile.
        Assert.Equal(new Avatar { Face = "avatar_free_1", Frame = "frame_free", Badge = "badge_tier1" }, Profile.Avatar);
        Assert.Empty(Player.Faults);
    }

    [Fact]
    public void EveryLetterOfANameIsOnTheLetterSheet()
    {
        using var stage = new Stage();
        // The range starts at the space and takes 0x2000 codes, so it ends at 0x201F.
        var allowed = Enumerable.Range(' ', 0x2000).Select(code => (char)code).Where(Names.NicknameRules.IsAllowed).ToList();
        // Capitals are checked as well, since the capital of an allowed letter may lie outside the
        // range above.
        Assert.DoesNotContain(allowed.Concat(allowed.Select(char.ToUpperInvariant)), letter => !Velmora.Engine.Platform.Ui.Fonts["text"].Has(letter));
    }
}
