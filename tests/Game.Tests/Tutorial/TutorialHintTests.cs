/*
 * Checks which presses a tutorial hint lets through, when it ends and what it leaves behind. The
 * constructor puts two buttons into a shown window, and their listeners write to `clicks`, which
 * the tests compare afterwards. The task from `ShowTutorialWindow` completes only while frames
 * run, so the tests run the game until it does.
 */
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;
using Velmora.Debugging;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Tutorial;

public sealed class HintedWindow : Window;
public sealed class NextWindow : Window;

public sealed class TutorialHintTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();
    readonly TutorialManager tutorial;
    readonly UIButton button, other;
    readonly List<string> clicks = [];

    public TutorialHintTests()
    {
        // The player model service gets null as its first argument, so no test here may lead it to
        // use that.
        tutorial = new TutorialManager(new ProfilesManager(), new PlayerModelService(null!, new NoFrontend()));
        var made = stage.Build("""
            <Object>
              <UIButton left="100" top="100" width="300" height="100"/>
              <UIButton left="100" top="500" width="300" height="100"/>
            </Object>
            """);
        made.Transform.SetParent(stage.Windows.Show<HintedWindow>(WindowTransitions.InstantFadeWithoutBlock).Transform);
        (button, other) = (made.GetAllBelow<UIButton>()[0], made.GetAllBelow<UIButton>()[1]);
        // The entry tells when the listener ran: "click" means the hint had gone by then, "under
        // the hint" that it was still up.
        button.OnClick.AddListener(_ => clicks.Add(tutorial.IsTutorialWindowShowing ? "under the hint" : "click"));
        other.OnClick.AddListener(_ => clicks.Add("other"));
        stage.Game.Run(0.5);
    }

    public void Dispose() => stage.Dispose();

    void Click(UIButton target)
    {
        // These are the centres of the buttons, with y counted from the bottom of a screen 1080
        // high: 100 + 300 / 2 = 250 across, and 1080 - (100 + 50) = 930 or 1080 - (500 + 50) = 530
        // up.
        stage.Game.PressAt(new(250, target == button ? 930 : 530));
        stage.Game.Release();
    }

    [Fact]
    public void OnlyTheShownButtonCanBePressedAndItsWorkFollowsTheHint()
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = "OK" });
        stage.Game.Run(0.5);
        Click(other);
        Assert.False(hint.IsCompleted);
        Assert.Empty(clicks);

        Click(button);
        stage.Game.Until(() => hint.IsCompleted);
        Assert.Equal(["click"], clicks);

        Click(button);
        Click(other);
        Assert.Equal(["click", "click", "other"], clicks);
    }

    [Fact]
    public void ATapOnWhatAHintPointsAtPressesItAndReturnOnlyEndsTheHint()
    {
        // Given a target and `NeedListenTaps` instead of a button, the hint lets the press reach
        // the target while it is still up.
        var hint = tutorial.ShowTutorialWindow(new TutorialHint { Target = button.RectTransform, MessageTerm = "OK", NeedListenTaps = true });
        stage.Game.Run(0.5);
        Click(other);
        Assert.Empty(clicks);
        Click(button);
        Assert.Equal(["under the hint"], clicks);

        // Even after Tab, which otherwise chooses a control, Return must end the hint without a
        // second press.
        stage.Game.Key(Key.Tab);
        stage.Game.Key(Key.Return);
        stage.Game.Until(() => hint.IsCompleted);
        Assert.Single(clicks);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void AHintGoesWithItsButton(double secondsBefore)
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = "OK" });
        stage.Game.Run(secondsBefore);
        // Switches off the parent of the buttons and not the window, so the hint must notice that
        // its own button has gone. In the case of 0 seconds it has had no time to show.
        button.Transform.Parent!.Object.ActiveSelf = false;
        stage.Game.Until(() => hint.IsCompleted);
        Assert.False(tutorial.IsTutorialWindowShowing);
        Assert.Empty(clicks);
    }

    [Fact]
    public void AHintThatIsBrokenOffPressesNothingAndGivesTheButtonBack()
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint());
        stage.Game.Run(0.5);
        tutorial.IsTutorialEnabled = false;
        stage.Game.Until(() => hint.IsCompleted);
        Assert.Empty(clicks);

        Click(button);
        Assert.Equal(["click"], clicks);
    }

    [Fact]
    public void AnErrorLeavesNoDarkScreenBehind()
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint { AfterShowTutorialWindow = static () => throw new TimeoutException() });
        stage.Game.Until(() => hint.IsCompleted);
        // `IsCompleted` is also true for a task that failed, and `Exception` wraps the cause,
        // hence `InnerException`.
        Assert.IsType<TimeoutException>(hint.Exception?.InnerException);

        Click(button);
        Click(other);
        Assert.Equal(["click", "other"], clicks);
    }

    [Fact]
    public void WhoeverOnlyListensKeepsNoHintAway()
    {
        // Names the listener's error in advance as an expected one; it must not stop the hint from
        // showing.
        ErrorLog.Expect("deaf");
        tutorial.ShowTutorialWindowCalled += static () => throw new TimeoutException("deaf");
        tutorial.ShowTutorialWindow(button, new TutorialHint());
        stage.Game.Run(0.5);
        Assert.True(tutorial.IsTutorialWindowShowing);
    }

    [Fact]
    public void EscapeTakesAHintAwayFromDevelopersAndPressesNothing()
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint());
        stage.Game.Run(0.5);
        Assert.True(stage.Windows.OnBackKey());
        stage.Game.Run(1);
        // The back key counts as handled in either mode, but ends the hint only in debug mode, so
        // the expected value follows the mode.
        Assert.Equal(Debug.IsDebugMode, hint.IsCompleted);
        Assert.Empty(clicks);
    }

    [Fact]
    public void OnACrowdedScreenTheBalloonStandsBesideItsTargetAndCoversNoWords()
    {
        // Leaves little room above and below the target, which spans 500 to 600 from the top. The
        // text ends at 360 + 110 = 470 and the lower button begins at 1080 - 420 = 660, so the
        // gaps are only 30 and 60 and the balloon has to go to the side.
        var crowd = stage.Build("""
            <Object>
              <Text text="Right above the button" left="100" top="360" height="110" size="60" wraps="false"/>
              <UIButton left="0" right="0" bottom="0" height="420"/>
            </Object>
            """);
        crowd.Transform.SetParent(stage.Windows.GetWindow<HintedWindow>().Transform);
        tutorial.ShowTutorialWindow(new TutorialHint
        {
            ArrowTarget = other.RectTransform,
            ArrowOffset = new(0.5f, 1),
            MessageTerm = "OK",
            MessageAlign = MessageAlign.Top,
            IsBeyondTargetY = true,
            IsFadeActive = false,
            NeedListenTaps = true,
        });
        stage.Game.Run(1);

        var hint = stage.Windows.GetWindow<TutorialWindow>();
        var balloon = hint.Object.GetBelow<Velmora.Engine.UI.Panel>()!.RectTransform.RectIn(hint.Transform);
        var target = other.RectTransform.RectIn(hint.Transform);
        Assert.False(balloon.Overlaps(crowd.GetBelow<Velmora.Engine.UI.Text>()!.RectTransform.RectIn(hint.Transform)));
        Assert.False(balloon.Overlaps(crowd.GetBelow<UIButton>()!.RectTransform.RectIn(hint.Transform)));
        // Covering nothing is not enough: the balloon must also stay near, so grown by 200 it has
        // to meet the target.
        Assert.True(balloon.Grow(200).Overlaps(target));
    }

    [Fact]
    public void AMessageThatComesLaterCanBeAnsweredAndThenReturnPressesTheButton()
    {
        var hint = tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = "OK" });
        stage.Game.Run(0.5);
        var message = Managers.Dialogs.ShowCharacterMessageWindow(new Message { Term = "OK" });
        stage.Game.Run(1);
        stage.Game.Click("CharacterMessageWindow/_buttonConfirm");
        stage.Game.Until(() => message.IsCompleted);
        stage.Game.Run(0.5);
        // Answering the message must leave the hint below it standing, or Return would have
        // nothing to confirm.
        Assert.False(hint.IsCompleted);

        stage.Game.Key(Key.Return);
        stage.Game.Until(() => hint.IsCompleted);
        Assert.Equal(["click"], clicks);
    }

    [Fact]
    public void OneHintCanFollowTheOther()
    {
        // Shows the second hint only when the first has ended. The test presses only the first
        // button, so after `First<NextWindow>()` the second hint has to end without a press, or
        // `lead` would not complete.
        async Task Lead()
        {
            await tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = "OK" });
            stage.Windows.First<NextWindow>();
            await tutorial.ShowTutorialWindow(other, new TutorialHint { MessageTerm = "OK" });
        }

        var lead = Lead();
        stage.Game.Run(1);
        Click(button);
        stage.Game.Until(() => lead.IsCompleted);
        Assert.False(tutorial.IsTutorialWindowShowing);
    }

    [Fact]
    public void SwitchingTheTutorialOffEndsItsHints()
    {
        var endings = new List<bool>();
        // The predicate is constantly true, so it cannot be what ends this hint; only the switch
        // below can.
        var first = tutorial.ShowTutorialWindow(new TutorialHint { ShowWhilePredicate = () => true, AfterFinishCallback = endings.Add });
        var waiting = tutorial.ShowTutorialWindow(new TutorialHint { AfterFinishCallback = endings.Add });
        stage.Game.Run(0.5);

        tutorial.IsTutorialEnabled = false;

        stage.Game.Until(() => first.IsCompleted && waiting.IsCompleted);
        Assert.Equal([true, true], endings);
        Assert.False(tutorial.IsTutorialWindowShowing);
    }
}
