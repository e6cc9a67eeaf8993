/*
 * Checks talks between characters: lines that type themselves out, the prompt that ends a talk,
 * questions with buttons, and numbers written by language. Tests open a talk through
 * Managers.Dialogs, wait with Until for a state of its lines, and then send a click or key. The
 * returned task tells whether the talk has ended or what was answered. The talk data is static and
 * shared by the tests, while stage and text tables are set up for each.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Input;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.UI;

public sealed class TalkTests : IDisposable
{
    /// <summary>
    /// A term that the localization table must hold, as the lines are typed out from its text.
    /// </summary>
    const string Line = "Windows/StartRace/Daily/Rules";

    static readonly DialogData talk = new()
    {
        Id = "talk",
        Dialogs =
        [
            new() { OwnerChar = Characters.Type.Chet, TextTerm = Line },
            new() { OpponentName = "Ivan", OpponentTier = CarTierEnum.TIER_1, TextTerm = Line },
            new() { OwnerChar = Characters.Type.Durir, TextTerm = Line },
        ],
    };

    readonly Stage stage = new Stage().WithWindows();

    /// <summary>
    /// Field initializers run before this body, so the stage is already up when the real table is
    /// loaded into Platform.Texts.
    /// </summary>
    public TalkTests() =>
        Platform.Texts.SetTables(new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"))));

    public void Dispose() => stage.Dispose();

    DialogWindow Window => stage.Windows.GetWindow<DialogWindow>();

    /// <summary>
    /// Counts a line as shown by its alpha, because finding the element alone does not tell whether
    /// it has faded in.
    /// </summary>
    List<DialogMessageElement> Shown => Window.Object.GetAllBelow<DialogMessageElement>().FindAll(static line => line.Get<CanvasGroup>()!.Alpha > 0);

    static bool IsTyping(DialogMessageElement line) => line.Object.GetBelow<Typewrite>(alsoInactive: true)!.IsTyping;

    [Fact]
    public void LinesComeByThemselvesButOnlyThePlayerEndsTheTalk()
    {
        var end = Managers.Dialogs.ShowDialogWindow(talk);
        var left = (Image)stage.Game.Find("DialogWindow/_leftChar").Get<Portrait>()!;
        var chet = left.Sprite;
        // 30 is ample for all three lines, so an end that came by itself would be seen here.
        stage.Game.Run(30);
        Assert.Equal(3, Shown.Count);
        // A later speaker has taken the left portrait over from the first.
        Assert.NotEqual(chet, left.Sprite);
        Assert.False(end.IsCompleted);
        // A second talk is refused while one is still running.
        Assert.Throws<InvalidOperationException>(() => { _ = Window.ShowDialog(talk); });

        // The prompt has come up, and comes up anew for whoever waits.
        var prompt = stage.Game.Find("DialogWindow/_tapToContinue").Get<CanvasGroup>()!;
        stage.Game.Until(() => prompt.Alpha == 1, atMost: 0.5);
        // The prompt pulses: after reaching full alpha it has to fall below half again.
        stage.Game.Until(() => prompt.Alpha < 0.5f, atMost: 2.5);

        stage.Game.Click("DialogWindow/_tapToContinue");
        stage.Game.Until(() => end.IsCompleted);
        Assert.False(Window.IsShowing);
    }

    [Fact]
    public void ASpokenLineIsDarkerAndHidesWhatLiesBehindIt()
    {
        _ = Managers.Dialogs.ShowDialogWindow(talk);
        stage.Game.Until(() => Shown is [_]);
        var balloon = Shown[0].Object.GetBelow<Panel>()!;
        var bright = balloon.Colour;
        stage.Game.Until(() => Shown is [_, _], atMost: 20);
        Assert.True(balloon.Colour.G < bright.G);
        // Full alpha shows that the line is darkened by its colour; fading it would let the
        // background through.
        Assert.Equal((1, 1), (balloon.Colour.A, Shown[0].Get<CanvasGroup>()!.Alpha));

        // The next talk has the same balloons.
        stage.Windows.Hide(Window);
        stage.Game.Run(1);
        _ = Managers.Dialogs.ShowDialogWindow(talk);
        stage.Game.Until(() => Shown is [_]);
        // The same balloon object is used again, so the darkening from the last talk has to be
        // undone.
        Assert.Equal(bright, balloon.Colour);
        Assert.All(balloon.Object.GetAllBelow<Text>(), static words => Assert.Equal(1, words.Object.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void AClickAnywhereEndsTheTalkButNotOneThatWasMeantForItsLastLine()
    {
        var end = Managers.Dialogs.ShowDialogWindow(talk);
        void ClickInTheMiddle()
        {
            stage.Game.PressAt(Platform.Device.ScreenSize / 2);
            stage.Game.Release();
            stage.Game.Run(0.1f);
        }
        stage.Game.Until(() => stage.Game.Shows("DialogWindow/_tapToContinue"), atMost: 30);
        // This click comes as soon as the prompt shows, when the player may still have meant the
        // last line, so it must not count. The next one, over 1 later, ends the talk.
        ClickInTheMiddle();
        Assert.False(end.IsCompleted);

        stage.Game.Run(1);
        ClickInTheMiddle();
        stage.Game.Until(() => end.IsCompleted);
    }

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Space)]
    public void AKeyCompletesOnlyTheLineThatItFallsOn(Key key)
    {
        _ = Managers.Dialogs.ShowDialogWindow(talk);
        stage.Game.Until(() => Shown is [var first] && IsTyping(first));
        stage.Game.Key(key);
        Assert.False(IsTyping(Shown[0]));
        // The second line has to follow within 0.4 and still be typing, so the key neither delays
        // it nor completes it as well.
        stage.Game.Until(() => Shown is [_, var second] && IsTyping(second), atMost: 0.4);
    }

    [Fact]
    public void QuestionsThatAreClearedAwayAreDeclined()
    {
        Task<bool>[] answers = [Managers.Dialogs.ShowDialogQuestionWindow(talk, "Yes", "No"), Managers.Dialogs.ShowCharacterQuestionWindow(new QuitMessage())];
        stage.Game.Run(1);

        stage.Windows.ClearStack();

        // Both tasks end with false, so code that awaits an answer is not left hanging when the
        // windows are cleared.
        Assert.All(answers, answer => Assert.False(stage.Game.Await(answer)));
    }

    [Theory]
    [InlineData("English", "1,234,567", "12.34")]
    [InlineData("German", "1.234.567", "12,34")]
    [InlineData("French", "1\u00a0234\u00a0567", "12,34")]
    [InlineData("Portuguese (Brazil)", "1.234.567", "12,34")]
    [InlineData("Russian", "1\u00a0234\u00a0567", "12,34")]
    public void NumbersAreWrittenAsTheLanguageDoes(string language, string sum, string time)
    {
        Platform.Texts.CurrentLanguage = language;

        Assert.Equal((sum, time), (1_234_567.Grouped(), NumberTexts.OfHundredths(1234)));
    }

    [Fact]
    public void AQuestionWaitsForOneOfItsButtons()
    {
        var answer = Managers.Dialogs.ShowDialogQuestionWindow(talk, "Yes", "No");
        // The buttons are not there at first; they come up while the talk runs on.
        Assert.False(stage.Game.Shows("DialogQuestionWindow/_buttonNo"));
        stage.Game.Run(30);
        // Unlike a plain talk's typing, the choice itself is not open to the key: it must leave
        // the question unanswered.
        stage.Game.Key(Key.Space);
        Assert.False(answer.IsCompleted);

        stage.Game.Click("DialogQuestionWindow/_buttonNo");
        Assert.False(stage.Game.Await(answer));
    }
}
