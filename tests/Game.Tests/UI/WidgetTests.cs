/*
 * Tests buttons, timers, typed texts, lists, links, the language choice and hints as a player
 * meets them. Each test gets a new Stage and then the real language table, since several of them
 * compare translated texts. Input comes either through the simulated game, which finds what lies
 * under a point, or straight through a widget's drag methods. Platform.Texts, Platform.Input and
 * GlobalMultiTouchCounter are static, so the tests set up what they need from them first.
 */
using System.Numerics;
using Drayline.UI;
using Drayline.UI.Helpers.ScrollView;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    sealed class OneFingerWindow : Window;

    readonly Stage stage = new Stage().WithWindows();

    /// <summary>
    /// Field initialisers run before the constructor's body, so the stage is already up when the
    /// table is loaded.
    /// </summary>
    public WidgetTests() =>
        Platform.Texts.SetTables(new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"))));

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The threshold lies between 2.8 and 3.2 seconds, and 7 seconds show that holding on does not
    /// repeat the event.
    /// </summary>
    [Theory]
    [InlineData(2.8, 0)]
    [InlineData(3.2, 1)]
    [InlineData(7, 1)]
    public void ALongPressIsToldOnce(double seconds, int told)
    {
        var button = stage.Build("<UIButton id='held' width='200' height='100' centreX='0' centreY='0'/>").Get<UIButton>()!;
        var (longs, ups) = (0, 0);
        button.OnLongPressed.AddListener(_ => longs++);
        button.OnUp.AddListener(_ => ups++);
        stage.Game.Frame(2);

        stage.Game.PressAt(ScreenReader.PlaceOf(button.Object));
        stage.Game.Run(seconds);
        Assert.Equal((told, 0), (longs, ups));

        // The pointer is never released here. Switching the button off must end the press in its
        // place, tell OnUp once and clear IsDown.
        button.Object.ActiveSelf = false;
        Assert.Equal((told, 1), (longs, ups));
        Assert.False(button.IsDown);
    }

    /// <summary>
    /// 93,784 seconds are 86,400 + 2 * 3,600 + 3 * 60 + 4, thus 1d 2h 3m 04s, of which the short
    /// style keeps the two largest units. A negative time gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(UITimerValue.TimerStyle.Localized, 93_784, "1d 2h 3m 04s")]
    [InlineData(UITimerValue.TimerStyle.Short, 93_784, "1d 2h")]
    [InlineData(UITimerValue.TimerStyle.Unlocalized, 3_725, "<b>01:02:05</b>")]
    [InlineData(UITimerValue.TimerStyle.UnlocalizedOrange, 59, "<b><color=orange>59</color></b>")]
    [InlineData(UITimerValue.TimerStyle.SeparateLineTimer, 65, "1m 05s")]
    [InlineData(UITimerValue.TimerStyle.Localized, -1, "")]
    public void ATimeIsWrittenInTheStyleOfItsPlace(UITimerValue.TimerStyle style, int seconds, string text)
    {
        var timer = stage.Build("<Text with='UITimerValue'/>").Get<UITimerValue>()!;
        timer.Style = style;
        timer.SetSeconds(seconds);
        Assert.Equal(text, timer.TimerField.Text);

        // The prefix is a term that gets translated. The time is raised to at least 1, because the
        // case with -1 would write nothing and so show no prefix either.
        timer.Prefix = "Buttons/Yes";
        timer.SetSeconds(Math.Max(seconds, 1));
        Assert.StartsWith("Yes ", timer.TimerField.Text);
        timer.Object.ActiveSelf = false;
        Assert.Equal("", timer.TimerField.Text);
    }

    [Fact]
    public void AnotherLanguageIsTypedFromTheStart()
    {
        var writer = stage.Build("<Text with='Localized Typewrite' term='Windows/StartRace/Daily/Rules' charTypingDelay='0.02' width='600'/>").Get<Typewrite>()!;
        var text = writer.Get<Text>()!;
        stage.Game.Until(() => writer.PercentTypingTextBeforeCancel > 0.5f);
        var english = text.Text;

        Platform.Texts.CurrentLanguage = "German";
        stage.Game.Frame(2);
        Assert.NotEqual(english, text.Text);
        // Had the typing merely gone on in the new language, the share would still be above one
        // half.
        Assert.True(writer.IsTyping && writer.PercentTypingTextBeforeCancel < 0.2f);

        stage.Game.Until(() => writer.PercentTypingTextBeforeCancel > 0.5f);
        writer.CancelTyping();
        // Cancelling shows all letters at once, yet the share keeps the value it had before, as
        // the next line checks.
        Assert.Equal(int.MaxValue, text.VisibleLetters);
        Assert.Equal(0.5f, writer.PercentTypingTextBeforeCancel, 0.05f);
    }

    [Fact]
    public void SeveralFingersCountOnlyWhileNoWindowForbidsIt()
    {
        // The counter is static and may still hold something from an earlier test.
        GlobalMultiTouchCounter.Reset();
        Assert.True(Platform.Input.IsMultiTouch);

        stage.Windows.Show<OneFingerWindow>();
        Assert.False(Platform.Input.IsMultiTouch);
        stage.Windows.Hide<OneFingerWindow>();
        Assert.True(Platform.Input.IsMultiTouch);

        stage.Windows.Show<OneFingerWindow>();
        // The reset comes while the window is still open, so hiding it afterwards takes back
        // something that is no longer counted. Several fingers must be allowed all the same.
        GlobalMultiTouchCounter.Reset();
        stage.Windows.Hide<OneFingerWindow>();
        Assert.True(Platform.Input.IsMultiTouch);
    }

    [Fact]
    public void TheSecondFingerHoldsAListAndTakesItOver()
    {
        var list = stage.Build("""
            <CustomScrollRect with='Image' width='400' height='400' movement='free' inertia='false'><Column left='0' right='0' top='0'><Image height='2000'/></Column></CustomScrollRect>
            """).Get<CustomScrollRect>()!;
        stage.Game.Frame(2);
        var middle = ScreenReader.PlaceOf(list.Object);
        PointerData[] fingers = [.. new[] { 1, 2 }.Select(id => new PointerData { Id = id, Over = list.Object, Position = middle })];
        // Moves one finger, reports it to the list and returns how far the content went because of
        // it, so each check stands apart from the movements before it.
        float Move(int finger, float way)
        {
            var before = list.Content!.AnchoredPosition.Y;
            fingers[finger].Position += new Vector2(0, way);
            list.OnDrag(fingers[finger]);
            return list.Content.AnchoredPosition.Y - before;
        }

        list.OnBeginDrag(fingers[0]);
        Assert.Equal(30, Move(0, 30), 0.1f);
        // With two fingers down neither moves the list. Once the first is lifted the second takes
        // over from where it is now: its next 20 move the list by 20, without making up for the 50
        // it went while the list was held.
        list.OnBeginDrag(fingers[1]);
        Assert.Equal([0, 0], [Move(0, 30), Move(1, 50)]);
        list.OnEndDrag(fingers[0]);
        Assert.Equal(20, Move(1, 20), 0.1f);
        // The list also stays put when the finger is no longer over anything, and when dragging is
        // turned off in the middle of a drag.
        fingers[1].Over = null;
        Assert.Equal(0, Move(1, 20));
        fingers[1].Over = list.Object;
        list.DragEnabled = false;
        Assert.Equal(0, Move(1, 20));
    }

    [Fact]
    public void ALinkInATextOpensItsPage()
    {
        var text = stage.Build("<Text with='LinkClickHandler' text='&lt;link=https://example.org/a&gt;MMMMMMMM&lt;/link&gt; and nothing' width='900' wraps='false' centreX='0' centreY='0'/>");
        stage.Game.Frame(2);
        var middle = ScreenReader.PlaceOf(text);

        void ClickAt(float x)
        {
            stage.Game.PressAt(middle + new Vector2(x, 0));
            stage.Game.Release();
        }
        // The text is 900 wide around the middle and begins with the link. 400 to the right is
        // beyond the link's letters, while 400 to the left is 50 from the left edge and on them.
        ClickAt(400);
        Assert.Empty(stage.Game.OpenedAddresses);
        ClickAt(-400);
        Assert.Equal(["https://example.org/a"], stage.Game.OpenedAddresses);
    }

    [Fact]
    public void ADropDownChoosesTheLanguage()
    {
        var list = stage.Build("<DropDown with='SetLanguageDropdown'/>").Get<DropDown>()!;
        list.Object.ActiveSelf = false;
        list.Object.ActiveSelf = true;
        var changes = 0;
        Platform.Texts.TextsChanged += () => changes++;

        // The options show each language by its own name, whereas CurrentLanguage uses the English
        // one. The count of 1 shows that a single choice changes the texts once, even after the
        // list was switched off and on.
        list.Value = list.Options.ToList().IndexOf("Deutsch");

        Assert.Equal(("German", 1), (Platform.Texts.CurrentLanguage, changes));
    }

    [Fact]
    public void AHintFollowsItsControlUntilItIsPutAwayOrTheControlIsGone()
    {
        var target = stage.Build("<Image width='100' height='60' centreX='0' centreY='0'/>").Transform;
        var hint = stage.Windows.GetWindow<HintWindow>();
        hint.ShowHint("Here", target, new(10, 30, 0));
        var balloon = stage.Game.Find("HintWindow/_balloonContainer").Transform;
        stage.Game.Run(0.2);

        target.Position += new Vector3(-200, 100, 0);
        stage.Game.Frame();
        // The offset belongs to the target's own space, so it goes through the target's ToWorld
        // before it is compared with the balloon.
        Assert.True(Vector3.Distance(target.ToWorld(new(10, 30, 0)), balloon.Position) < 0.5f);

        // True means that the key has been used up, here for closing the hint.
        Assert.True(stage.Windows.OnBackKey(), "The key should not reach the window below.");
        Assert.False(hint.IsShowing);

        hint.ShowHint("Here", target, default);
        // The hint must close by itself when its target is switched off, without a key or a call
        // to hide it.
        target.Object.ActiveSelf = false;
        stage.Game.Run(0.2);
        Assert.False(hint.IsShowing);
    }
}
