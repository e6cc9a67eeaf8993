/*
 * Checks how keys choose and press controls, how they get on with the pointer, and how the chosen
 * control is kept when windows come and go. Tests of single controls build elements from markup
 * and collect the captions of pressed buttons in `clicks`. Tests of windows use `Open`, which
 * gives an empty window three buttons, and `Chosen`, which reads the caption of the focused one.
 * Input takes effect only as frames run, so the tests run frames between a key or a change of
 * windows and the check.
 */
using System.Runtime.CompilerServices;
using Drayline.UI;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class NearScreen : Drayline.UI.Window;
public sealed class FarScreen : Drayline.UI.Window;
public sealed class PrizeWindow : Drayline.UI.Window
{
    /// <summary>
    /// Setting it has no effect, so this window keeps its place above the top panel whoever shows
    /// it.
    /// </summary>
    public override Drayline.UI.WindowPriority Priority { get => Drayline.UI.WindowPriority.AboveTopPanel; set { } }
}

public sealed class KeyboardTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();
    readonly List<string> clicks = [];

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// `clicks` gets the captions in the order of pressing, so a double press shows as a repeated
    /// caption.
    /// </summary>
    void Show(string elements)
    {
        foreach (var button in stage.Build($"<Row>{elements}</Row>").GetAllBelow<Button>())
            button.Clicked += () => clicks.Add(button.Text);
        stage.Game.Frame();
    }

    /// <summary>
    /// With nothing chosen, Return presses the one main button, but none if it is disabled or if
    /// there are two. Tab begins at the lowest `tabPlace`: 1 puts a row behind the plain buttons,
    /// -1 before them. A button that is main and also bound to Return is pressed once, not twice.
    /// Where Up is bound to a button it presses that button and chooses nothing, so the Return
    /// after it adds no click.
    /// </summary>
    [Theory]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Return", "Yes")]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Left Left Return", "No")]
    [InlineData("""<Button text="No"/><Button text="Yes" style="main"/>""", "Tab Return", "No")]
    [InlineData("""<Row with="TabOrder" tabPlace="1"><Button text="Back"/></Row><Button text="Buy"/>""", "Tab Return", "Buy")]
    [InlineData("""<Button text="Turn"/><Row with="TabOrder" tabPlace="-1"><Button text="Move"/></Row>""", "Tab Return", "Move")]
    [InlineData("""<Button text="Yes" style="main" interactable="false"/>""", "Return", "")]
    [InlineData("""<Button text="One" style="main"/><Button text="Two" style="main"/>""", "Return", "")]
    [InlineData("""<Button text="Yes" style="main" with="PressedByKey" key="Return"/>""", "Return", "Yes")]
    [InlineData("""<Button text="Pause"/><Button text="Gear" with="PressedByKey" key="Up"/>""", "Up Return", "Gear")]
    public void KeysPressWhatThePlayerMeans(string elements, string keys, string pressed)
    {
        Show(elements);

        foreach (var key in keys.Split(' '))
            stage.Game.Key(Enum.Parse<Key>(key));

        Assert.Equal(pressed, string.Join(' ', clicks));
    }

    /// <param name="course">Letters for down and up, and a dash for each frame that begins.</param>
    [Theory]
    [InlineData("du-du-")]
    [InlineData("dudu-")]
    [InlineData("d-ud-u")]
    [InlineData("d-udu-")]
    public void TwoQuickPressesCountTwiceHoweverLongAFrameTakes(string course)
    {
        Show("""<Button text="Gear" with="PressedByKey" key="Up"/>""");

        // No frame runs between the letters, so "dudu-" puts two whole presses into one frame, and
        // "d-ud-u" releases and presses again between two frames. Looking only at whether the key
        // is down at each frame would lose a press.
        foreach (var step in course)
            if (step == '-')
                stage.Game.Frame();
            else if (step == 'd')
                stage.Game.Input.Press(Key.Up);
            else
                stage.Game.Input.Release(Key.Up);
        // Gives presses that are still waiting the frames they need to count.
        stage.Game.Frame(3);

        Assert.Equal(["Gear", "Gear"], clicks);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("takesHeldKey=\"true\"", true)]
    public void OnlyAPedalTakesAKeyThatWasHeldBeforeItCame(string option, bool isPressed)
    {
        var pedal = stage.Build($"<Button text=\"Throttle\" active=\"false\" with=\"PressedByKey\" key=\"Space\" {option}/>").Get<Button>()!;
        stage.Game.Input.Press(Key.Space);
        stage.Game.Frame(2);

        // The key has been down for two frames when the button appears, so there is no new press
        // to notice. Only with `takesHeldKey` does the held key count.
        pedal.Object.ActiveSelf = true;
        stage.Game.Frame(2);
        Assert.Equal(isPressed, pedal.IsPressed);

        stage.Game.Input.Release(Key.Space);
        stage.Game.Frame(2);
        Assert.False(pedal.IsPressed);
    }

    [Fact]
    public void AButtonWithAPressAnimationClicksOnceByKeyAndOnceByPointer()
    {
        var button = stage.Build("""<UIButton name="race" text="Race" style="main" with="TapScaleAnimation" centreX="0" centreY="0"/>""").Get<Drayline.UI.UIButton>()!;
        button.OnClick.AddListener(_ => clicks.Add("Race"));
        stage.Game.Frame();

        stage.Game.Key(Key.Return);
        Assert.Single(clicks);

        stage.Game.Click("race");
        // The pointer's click is not counted yet; it comes within the next second. The total of 2
        // then also shows that the key press brought no late second click.
        Assert.Single(clicks);
        stage.Game.Run(1);
        Assert.Equal(2, clicks.Count);
    }

    [Theory]
    [InlineData(Key.Tab), InlineData(Key.Return)]
    public void AButtonBelowAPointerAtRestIsNotLitWhileTheKeysAreUsed(Key key)
    {
        var button = stage.Build("<Button style=\"steel\" text=\"Buy\" centreX=\"0\" centreY=\"0\"/>").Get<Button>()!;
        Platform.Ui.Focus.Current = button;
        var place = ScreenReader.PlaceOf(button.Object);
        bool IsLitAt(float x)
        {
            stage.Game.Input.MovePointer(place with { X = x });
            stage.Game.Frame(2);
            return button.IsHovered;
        }

        Assert.True(IsLitAt(place.X));
        stage.Game.Key(key);
        // The pointer is sent to where it already is, which does not count as moving, so the
        // button stays unlit. One unit further, it lights up again.
        Assert.False(IsLitAt(place.X));
        Assert.True(IsLitAt(place.X + 1));
    }

    /// <summary>
    /// In the first case Festival's centre does lie further right: 56 + 324 / 2 = 218 from the
    /// right edge against 56 + 580 / 2 = 346 for Race. But it begins at 520 from the bottom, and
    /// Race ends at 48 + 132 = 180, so only Up may lead there.
    /// </summary>
    [Theory]
    [InlineData("""<Button text="Race" right="56" bottom="48" width="580" height="132"/><Button text="Festival" right="56" bottom="520" width="324" height="92"/>""")]
    [InlineData("""<Button text="Maker" left="1300" top="178" width="200" height="152"/><Row with="TabOrder" right="48" top="28"><Button text="Gold"/></Row>""")]
    public void AnArrowToTheSideLeadsToNothingThatLiesAbove(string elements)
    {
        var first = stage.Build($"<Object>{elements}</Object>").GetAllBelow<Button>()[0];
        stage.Game.Frame();
        stage.Game.Key(Key.Tab);
        // Set after Tab, because Tab itself chooses a control and might choose another one.
        Platform.Ui.Focus.Current = first;

        stage.Game.Key(Key.Right);
        Assert.Same(first, Platform.Ui.Focus.Current);
        stage.Game.Key(Key.Up);
        Assert.NotSame(first, Platform.Ui.Focus.Current);
    }

    /// <summary>
    /// A row counts even if nothing in it lies straight below: Music ends at 420 + 330 = 750 and
    /// Notices begins at 776, yet Down goes there first, since its top of 414 follows 300. Back is
    /// reached too, although it stands in a `TabOrder` row of its own.
    /// </summary>
    [Theory]
    [InlineData(Key.Down, """<Button text="Price" right="48" top="700"/><Button text="Engine" left="48" bottom="52"/>""", "Engine")]
    [InlineData(Key.Down, """
        <Button text="Music" left="420" top="300" width="330"/><Button text="Notices" left="776" top="414" width="128"/>
        <Button text="Language" left="574" top="528" width="330"/><Button text="Data" left="170" top="642" width="734"/>
        """, "Notices Language Data")]
    [InlineData(Key.Up, """
        <Button text="Sell" left="56" bottom="48" width="218" height="88"/><Button text="Truck" left="443" top="248" width="486" height="570"/>
        <Row with="TabOrder" left="48" top="24"><Button text="Back"/></Row>
        """, "Truck Back")]
    public void TheArrowsUpAndDownLeadThroughEveryRow(Key arrow, string elements, string rows)
    {
        var first = stage.Build($"<Object>{elements}</Object>").GetAllBelow<Button>()[0];
        stage.Game.Frame();
        stage.Game.Key(Key.Tab);
        Platform.Ui.Focus.Current = first;

        // Presses the arrow once for each expected name and puts what is chosen each time in that
        // name's place, so a skipped row shows up in the comparison.
        Assert.Equal(rows, string.Join(' ', rows.Split(' ').Select(_ =>
        {
            stage.Game.Key(arrow);
            return Chosen();
        })));
    }

    static string? Chosen() => (Platform.Ui.Focus.Current as Button)?.Text;

    Drayline.UI.Window Open<T>() where T : Drayline.UI.Window
    {
        var screen = stage.Windows.Show<T>(WindowTransitions.InstantFadeWithoutBlock);
        // A window that is shown again may still have its buttons; it must not get a second set.
        if (screen.Object.GetBelow<Button>() is null)
            stage.Build("""<Row><Button text="One"/><Button text="Two"/><Button text="Three"/></Row>""").Transform.SetParent(screen.Transform);
        stage.Game.Frame(2);
        return screen;
    }

    [Fact]
    public void AHintGoesWhenTheKeysGoOnAndLeavesThemWhereTheyAre()
    {
        Open<NearScreen>();
        stage.Game.Key(Key.Tab);
        var hint = stage.Windows.GetWindow<HintWindow>();
        hint.ShowHintAbove("Not yet", Platform.Ui.Focus.Current!.Transform);
        stage.Game.Run(1);
        Assert.True(hint.IsShowing);

        stage.Game.Key(Key.Tab);
        stage.Game.Run(1);
        Assert.Equal((false, "Two"), (hint.IsShowing, Chosen()));
    }

    [Fact]
    public void AScreenKeepsTheChosenControlForTheWayBackAndBeginsAnewOtherwise()
    {
        // The first screen is taken away and comes again, as the home screen does.
        var near = Open<NearScreen>();
        stage.Game.Key(Key.Tab);
        stage.Game.Key(Key.Tab);
        // Goes round twice, since the choice must outlast more than one return. The far screen
        // begins with nothing chosen, and its first Tab leads to "One" and not to the place kept
        // for the near screen.
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.Equal("Two", Chosen());
            stage.Windows.Hide(near, WindowTransitions.InstantFadeWithoutBlock);
            var far = Open<FarScreen>();
            Assert.Null(Chosen());
            stage.Game.Key(Key.Tab);
            Assert.Equal("One", Chosen());
            stage.Windows.Hide(far, WindowTransitions.InstantFadeWithoutBlock);
            Open<NearScreen>();
        }
    }

    [Fact]
    public void APrizeThatWasShownBeforeTheScreenDoesNotLoseTheWayBack()
    {
        // The prize comes once before the near screen and once over the far one. Neither visit may
        // take the place of the choice kept for the near screen, which is "Two" after two Tabs.
        stage.Windows.Hide(Open<PrizeWindow>(), WindowTransitions.InstantFadeWithoutBlock);
        var near = Open<NearScreen>();
        stage.Game.Key(Key.Tab);
        stage.Game.Key(Key.Tab);
        stage.Windows.Hide(near, WindowTransitions.InstantFadeWithoutBlock);
        var far = Open<FarScreen>();
        stage.Windows.Hide(Open<PrizeWindow>(), WindowTransitions.InstantFadeWithoutBlock);
        stage.Game.Frame();
        stage.Windows.Hide(far, WindowTransitions.InstantFadeWithoutBlock);
        Open<NearScreen>();
        Assert.Equal("Two", Chosen());
    }

    [Fact]
    public void FlyingCoinsLeaveTheKeysWhereTheyWereMovedMeanwhile()
    {
        Open<NearScreen>();
        stage.Game.Key(Key.Tab);
        var coins = stage.Windows.Show<FloatingCollectibleWindow>(WindowTransitions.InstantFadeWithoutBlock);
        stage.Game.Frame(2);
        // Moves on from "One" to "Two" while the coins are up; hiding them must not bring back the
        // choice from before they came.
        stage.Game.Key(Key.Tab);

        stage.Windows.Hide(coins, WindowTransitions.InstantFadeWithoutBlock);
        stage.Game.Frame(2);

        Assert.Equal("Two", Chosen());
    }

    [Fact]
    public void AScreenThatIsClearedAwayIsNotKeptForTheWayBack()
    {
        var first = Visit();
        // A second visit replaces whatever is held only for the latest screen, so that the first
        // should be free to be collected.
        Visit();
        GC.Collect();
        Assert.False(first.IsAlive);

        // Keeps the strong reference to the screen in a frame of its own that has ended before
        // `GC.Collect` runs. Inlined, a leftover local could keep the screen alive and fail the
        // test.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Visit()
        {
            var screen = Open<NearScreen>();
            stage.Game.Key(Key.Tab);
            stage.Windows.ClearStack();
            stage.Game.Frame();
            return new(screen);
        }
    }

    [Fact]
    public void AButtonBelowACoverHearsNoKey()
    {
        Show("""<Button text="Buy"/>""");
        stage.Game.Key(Key.Tab);
        // The cover comes after Tab has chosen the button, so Return must be stopped even for a
        // control that already had the focus.
        stage.Build("<Backdrop/>");
        stage.Game.Frame();

        stage.Game.Key(Key.Return);

        Assert.Empty(clicks);
    }
}
