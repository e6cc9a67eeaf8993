/*
 * Tests how a state machine moves between places that load and unload, and what it does when
 * loading fails. Each test builds a small graph of `Place` states on a machine of its own and
 * raises the game's events to move through it. A failure in `load` leads either to a message box
 * that must be closed first or straight back to the garage. Which of the two is decided by the
 * kind of exception and by whether a restart was already asked for.
 */
using AWS;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.States;

namespace Drayline.Game.Tests.App;

public sealed class MainStateTests : IDisposable
{
    sealed class Place(string name, Func<Task>? load = null) : MainNestedState(name)
    {
        /// <summary>
        /// Holds the calls in their order, so a test can check both what happened and when.
        /// </summary>
        public readonly List<string> Diary = [];

        public override async Task LoadResources(IProgress<float>? progress)
        {
            Diary.Add("load");
            // Runs inside an async method, so an exception thrown by `load` ends up in the
            // returned task, and the base class's loading is skipped.
            if (load != null)
                await load();
            await base.LoadResources(progress);
        }

        public override Task UnloadResources(IProgress<float>? progress)
        {
            Diary.Add("unload");
            return base.UnloadResources(progress);
        }
    }

    readonly Stage stage = new Stage().WithWindows();
    readonly StateMachine machine = new("test") { MakeLoading = static () => new LoadingState() };

    /// <summary>
    /// This machine is not the game's own, so it has to be added to the loop; otherwise running
    /// frames would not move it.
    /// </summary>
    public MainStateTests() => Platform.Loop.Add(Phase.Update, machine.Update);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheWayIntoTheSameStateUnloadsAndLoadsIt()
    {
        var race = new Place("race");
        machine.From(race).On<RestartGameCondition>().Load(race);
        machine.Start();

        MainEventsHelper.RestartGame();
        // Path and goal have the same name here. Seeing the loading state in between proves that
        // the race was really left.
        stage.Game.Until(() => machine.Path == "LoadingState");
        stage.Game.Until(() => machine.Path == "race");

        // The diary has no "load" in front: `Start` enters the first state without loading it.
        Assert.Equal(["unload", "load"], race.Diary);
    }

    [Theory]
    [InlineData(typeof(IOException))]
    [InlineData(typeof(FormatException))]
    [InlineData(typeof(InvalidDataException))]
    public void AFailureWhileLoadingIsShownAndThenTheGameStartsAnew(Type failure)
    {
        ErrorLog.Expect("The road is closed");
        var garage = new Place("garage");
        // The exception is created from its type at the moment of loading, so one test covers
        // several kinds with the same message.
        var broken = new Place("broken", () => throw (Exception)Activator.CreateInstance(failure, "The road is closed")!);
        machine.From(garage).On<LogoToStoreCondition>().Load(broken);
        machine.From(broken).On<RestartGameCondition>().Load(garage);
        machine.From(broken).On<LogoToGarageCondition>().Load(garage);
        machine.Start();
        MainEventsHelper.ToStore();
        stage.Game.Until(() => machine.Path == "broken");
        // The path already says "broken" when loading has failed; the box gets this time to
        // appear.
        stage.Game.Run(1);

        var box = stage.Windows.FindWindow<MessageBoxWindow>()!;
        Assert.True(box.IsShowing);
        Assert.Equal(LocalizationTerms.Windows_MessageBox.SomethingWentWrong, box.Object.GetBelow<Velmora.Engine.UI.Text>()!.Text);
        // While it is read, nothing leads away.
        MainEventsHelper.RestartGame();
        stage.Game.Run(0.5);
        // The restart has a connection of its own, so only the open box can be what holds the
        // machine here.
        Assert.Equal("broken", machine.Path);

        box.OnBackKey();
        stage.Game.Until(() => machine.Path == "garage");
    }

    [Fact]
    public void AfterALostConnectionToTheTruthTheGameStartsAnewAtOnce()
    {
        ErrorLog.Expect("BackendDesyncException");
        AssertStartsAnewUnasked(static () => throw new BackendDesyncException());
    }

    [Fact]
    public void ARestartThatIsAskedForWhileSomethingLoadsComesBeforeWhatItBreaks() => AssertStartsAnewUnasked(static () =>
    {
        // The request comes before the exception, as when a restart takes away what the loading
        // still needs. The failure then counts as its consequence and is not shown.
        MainEventsHelper.RestartGame();
        throw new InvalidOperationException("The player has gone");
    });

    /// <summary>
    /// Expects the way back to the garage without a press of any button, for failures about which
    /// the player can decide nothing.
    /// </summary>
    void AssertStartsAnewUnasked(Func<Task> load)
    {
        var garage = new Place("garage");
        var broken = new Place("broken", load);
        machine.From(garage).On<LogoToStoreCondition>().Load(broken);
        machine.From(broken).On<RestartGameCondition>().Load(garage);
        machine.Start();

        MainEventsHelper.ToStore();
        stage.Game.Until(() => machine.Path == "broken");
        stage.Game.Until(() => machine.Path == "garage");

        // Not even a hidden box may be found, so none was opened and closed again on the way.
        Assert.Null(stage.Windows.FindWindow<MessageBoxWindow>());
    }
}
