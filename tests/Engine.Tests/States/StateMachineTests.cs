/*
 * Checks the state machine: when events are heard and taken, which connection wins, how nested
 * machines start, end and pass on results, and how failures and loading states are handled. Step
 * states write their calls into one list, a Bell is rung by hand, and a Heard condition listens to
 * it while enabled. A typical test connects states, calls Start, rings a bell and calls Update,
 * since ringing alone moves nothing. It then looks at the current state or at the order of the
 * recorded steps.
 */
using Velmora.Engine;
using Velmora.Engine.States;

namespace Drayline.Engine.Tests.States;

public class StateMachineTests
{
    readonly List<string> steps = [];

    /// <summary>
    /// Records each call and lets a test hook in its own action. The place of the base calls
    /// matters, because an inner machine's steps are written into the same list.
    /// </summary>
    class Step(string name, List<string> steps) : NestedState(name)
    {
        public Action? Entering, Exiting;
        public Func<Task>? Routine;

        protected override void OnInit() => steps.Add($"init {Name}");

        protected override void OnEnter()
        {
            steps.Add($"enter {Name}");
            base.OnEnter();
            Entering?.Invoke();
            // The routine is not awaited, so entering ends at its first unfinished await and the
            // rest runs later.
            _ = Routine?.Invoke();
        }

        protected override void OnUpdate()
        {
            steps.Add($"update {Name}");
            base.OnUpdate();
        }

        protected override void OnExit()
        {
            Exiting?.Invoke();
            // The inner machine ends within the base call, so its states' exits are listed before
            // this one's.
            base.OnExit();
            steps.Add($"exit {Name}");
        }

        protected override void OnMachineStopped() => steps.Add($"stopped {Name}");
    }

    /// <summary>An event with a name, as the game's event bus has them by type.</summary>
    sealed class Bell
    {
        public event Action? Rang;
        /// <summary>
        /// Shows whether a condition is still subscribed, which tells if leaving a state has
        /// disabled it.
        /// </summary>
        public bool HasListeners => Rang != null;
        public void Ring() => Rang?.Invoke();
    }

    sealed class Heard(Bell bell, Action? effect = null) : ConditionTask
    {
        /// <summary>
        /// The subscription lives only between enabling and disabling, so a ring outside that time
        /// is lost.
        /// </summary>
        protected override void OnEnable() => bell.Rang += Hear;
        protected override void OnDisable() => bell.Rang -= Hear;

        void Hear()
        {
            // Marks the condition as met for one use. The effect runs within the ring itself,
            // before the machine looks at the condition.
            SucceedOnce();
            effect?.Invoke();
        }
    }

    Step State(string name) => new(name, steps);

    [Fact]
    public void AnEventIsTakenAtTheNextUpdateAndItsEffectComesBeforeTheExit()
    {
        var bell = new Bell();
        var graph = new StateMachine("test");
        var (home, shop) = (State("home"), State("shop"));
        graph.From(home).On(() => new Heard(bell, () => steps.Add("effect"))).To(shop);

        graph.Start();
        graph.Update();
        bell.Ring();
        Assert.Equal(home, graph.Current);
        graph.Update();
        graph.Update();

        // The update that leaves home updates neither state, and shop has its first update only in
        // the next call. A state is initialized when it is first entered, not when it is
        // connected.
        Assert.Equal(
            ["init home", "enter home", "update home", "effect", "exit home", "init shop", "enter shop", "update shop"], steps);
        Assert.Equal(home, graph.Previous);
        Assert.False(bell.HasListeners);
    }

    [Fact]
    public void AnEventDuringTheEntryStepIsHeard()
    {
        var bell = new Bell();
        var graph = new StateMachine("test");
        var (first, second) = (State("first"), State("second"));
        // Rings while the state is being entered, so its conditions must be listening before
        // OnEnter runs.
        first.Entering = bell.Ring;
        graph.From(first).On(() => new Heard(bell)).To(second);

        graph.Start();
        graph.Update();

        Assert.Equal(second, graph.Current);
    }

    [Fact]
    public void AnEventThatNobodyCouldTakeIsForgotten()
    {
        var bell = new Bell();
        var graph = new StateMachine("test");
        var (waiting, next) = (State("waiting"), State("next"));
        // Both are wanted together: the state has finished and the bell has rung.
        graph.From(waiting).Done().On(() => new Heard(bell)).To(next);

        graph.Start();
        bell.Ring();
        graph.Update();
        graph.Update();
        waiting.Finish();
        graph.Update();
        // The ring came two updates before the state finished and no longer counts; only a new
        // ring afterwards leads on.
        Assert.Equal(waiting, graph.Current);

        bell.Ring();
        graph.Update();
        Assert.Equal(next, graph.Current);
    }

    [Fact]
    public void AnyStateGoesFirstAndEntersTheRunningStateOnlyWhenToldTo()
    {
        var (toShop, toMail) = (new Bell(), new Bell());
        var graph = new StateMachine("test");
        var (home, shop, mail, other) = (State("home"), State("shop"), State("mail"), State("other"));
        graph.StartState = home;
        // Both this and home's own connection listen to the same bell; the one from any state must
        // win, so "other" is never entered.
        graph.Any.Again().On(() => new Heard(toShop)).To(shop);
        graph.Any.On(() => new Heard(toMail)).To(mail);
        graph.From(home).On(() => new Heard(toShop)).To(other);
        int Entries(string name) => steps.Count(step => step == $"enter {name}");

        graph.Start();
        toShop.Ring();
        graph.Update();
        Assert.Equal(shop, graph.Current);
        graph.Update();
        graph.Update();
        // One ring counts for one entry: two further updates must not enter shop again, though
        // Again would permit it.
        Assert.Equal(1, Entries("shop"));
        toShop.Ring();
        graph.Update();
        Assert.Equal(2, Entries("shop"));

        toMail.Ring();
        graph.Update();
        toMail.Ring();
        graph.Update();
        // Without Again, the second ring does not enter mail anew while it is running. Once mail
        // has finished, a ring does.
        Assert.Equal(1, Entries("mail"));
        mail.Finish();
        toMail.Ring();
        graph.Update();
        Assert.Equal(2, Entries("mail"));
    }

    [Fact]
    public void TheOuterMachineMovesFirstAndEndsTheInnerOne()
    {
        var bell = new Bell();
        var main = new StateMachine("main");
        var (garage, race) = (State("garage"), State("race"));
        var (home, map) = (State("home"), State("map"));
        garage.Inner = new StateMachine("inside");
        garage.Inner.From(home).On(() => new Heard(bell)).To(map);
        main.From(garage).On(() => new Heard(bell)).To(race);

        main.Start();
        Assert.Equal("garage/home", main.Path);
        steps.Clear();
        bell.Ring();
        main.Update();

        // Both machines hear the same ring, but the outer one moves first. The inner machine is
        // then ended without going to map, its state first and its holder last.
        Assert.Equal(["exit home", "stopped home", "exit garage", "init race", "enter race"], steps);
        Assert.Equal("race", main.Path);
        Assert.False(garage.Inner.IsRunning);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMachineThatHasNoWayOutEndsAndItsHolderFinishesWithTheSameResult(bool success)
    {
        var main = new StateMachine("main");
        var (launch, inside, logo) = (State("launch"), State("inside"), State("logo"));
        launch.Inner = new StateMachine("inner") { StartState = inside };
        // Finishes during its own entry, with no connection leading out of the inner machine.
        inside.Entering = () => inside.Finish(success);
        main.From(launch).Done().To(logo);

        main.Start();
        Assert.False(launch.IsFinished);
        // The result travels one update at a time: the first ends the inner machine and finishes
        // its holder, the second follows the connection. Done asks only for the end, so a failure
        // leads to logo too.
        main.Update();
        Assert.True(launch.IsFinished);
        Assert.Equal(success, launch.HasSucceeded);
        main.Update();
        Assert.Equal(logo, main.Current);
        main.Update();
        // With no way out of logo and no holder above, the outermost machine keeps its last state.
        Assert.Equal(logo, main.Current);
    }

    [Fact]
    public async Task ARoutineOfAnEarlierStayCannotFinishTheNextOne()
    {
        var (out_, back) = (new Bell(), new Bell());
        var graph = new StateMachine("test");
        var (video, menu, end) = (State("video"), State("menu"), State("end"));
        var plays = new List<TaskCompletionSource>();
        // Each stay adds its own source and waits for that one, so plays[0] belongs to the first
        // stay and plays[1] to the second.
        video.Routine = async () =>
        {
            plays.Add(new());
            await plays[^1].Task;
            video.Finish();
        };
        graph.From(video).On(() => new Heard(out_)).To(menu);
        graph.From(menu).On(() => new Heard(back)).To(video);
        graph.From(video).Done().To(end);

        graph.Start();
        out_.Ring();
        graph.Update();
        back.Ring();
        graph.Update();
        plays[0].SetResult();
        await Task.Yield();
        // The first routine has called Finish by now, on a state that is current again, and still
        // the later stay must not end.
        Assert.False(video.IsFinished);
        plays[1].SetResult();
        await Task.Yield();
        Assert.True(video.IsFinished);
    }

    [Fact]
    public void AConnectionMayComeAndGoWhileItsStateIsCurrent()
    {
        var back = new Bell();
        var graph = new StateMachine("test");
        var (home, pause) = (State("home"), State("pause"));
        var wayBack = new Connection { Target = home, Condition = new Heard(back) };
        pause.Entering = () => pause.Add(wayBack);
        // Removes the connection while it is the one being followed; its condition must be
        // disabled all the same, as the last check shows.
        pause.Exiting = () => pause.Remove(wayBack);
        graph.From(home).If(() => true).To(pause);

        graph.Start();
        graph.Update();
        Assert.Equal(pause, graph.Current);
        wayBack.IsActive = false;
        back.Ring();
        graph.Update();
        Assert.Equal(pause, graph.Current);
        wayBack.IsActive = true;
        // Rings again, because the ring during the inactive time must not have been stored.
        back.Ring();
        graph.Update();
        Assert.Equal(home, graph.Current);
        Assert.False(back.HasListeners);
    }

    [Fact]
    public void AStepThatFailsIsLoggedAndTheStateStays()
    {
        var lines = new List<string>();
        void Keep(LogLevel level, string text) => lines.Add(text);
        Log.Written += Keep;
        var graph = new StateMachine("test");
        // The log is static and other tests may write to it, so a name of its own makes the line
        // recognizable.
        var broken = State("broken on purpose");
        broken.Entering = () => throw new InvalidOperationException("no window");
        graph.Add(broken);

        graph.Start();
        graph.Update();
        // Unsubscribes before the checks, so that a failed one leaves no handler on the static
        // event.
        Log.Written -= Keep;

        Assert.Equal(broken, graph.Current);
        Assert.Contains(lines, line => line.Contains("broken on purpose") && line.Contains("no window"));
    }

    [Fact]
    public void MainStatesAreReachedThroughALoadingStateOfTheirOwn()
    {
        var (toRace, again) = (new Bell(), new Bell());
        // Makes the state that stands between two main states. It needs no event to go on, so each
        // Load takes two updates: one into loading, one into the target.
        var main = new StateMachine("main") { MakeLoading = () => new ChoiceState("loading") };
        var (garage, race) = (State("garage"), State("race"));
        main.From(garage).On(() => new Heard(toRace)).Load(race);
        main.From(race).On(() => new Heard(again)).Load(race);

        main.Start();
        toRace.Ring();
        main.Update();
        Assert.Equal("loading", main.Path);
        main.Update();
        Assert.Equal(race, main.Current);
        again.Ring();
        main.Update();
        main.Update();

        Assert.Equal(race, main.Current);
        Assert.Equal(2, steps.Count(step => step == "enter race"));
        // Both ways lead to race, and they must share one loading state rather than add a second
        // of the same name.
        Assert.Single(main.States, state => state.Name == "loading");
    }

    [Fact]
    public void AWayOutWithoutAReasonIsRefused()
    {
        var graph = new StateMachine("test");
        Assert.Throws<InvalidOperationException>(() => graph.From(State("a")).To(State("b")));
        // From any state, being done is not reason enough, whereas from a single state it is.
        Assert.Throws<InvalidOperationException>(() => graph.Any.Done().To(State("c")));
    }
}
