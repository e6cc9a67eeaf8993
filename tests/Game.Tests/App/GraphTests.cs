/*
 * Checks the wiring of the state graphs without running the game. `Below` collects the
 * application's graph and the graphs nested in it into `machines`, which the tests share and only
 * read. They then follow connections from state to state, or climb from a graph through its
 * `Holder` to those around it. Problems found this way are states that cannot be reached or left,
 * events without an answer, and connections that hide one another.
 */
using Drayline.Core.Events;
using Drayline.Core.States;
using Velmora.Engine.States;

namespace Drayline.Game.Tests.App;

/// <summary>Walks every graph of the game, from the application's down to the innermost.</summary>
public sealed class GraphTests
{
    /// <summary>Events of the menu to which no state answers: the windows hear them, or they come from elsewhere.</summary>
    static readonly Type[] unheard = [typeof(ColliderRayCastHit), typeof(ShowTournamentFinishedEvent)];

    /// <summary>
    /// Built once for all tests of the class, so a test that changed a graph would disturb the
    /// others.
    /// </summary>
    static readonly StateMachine[] machines = [.. Below(ApplicationGraph.Create())];

    /// <summary>
    /// Yields the machine itself first, then those inside its nested states, to any depth. Nested
    /// states whose inner part is no `StateMachine` are passed over.
    /// </summary>
    static IEnumerable<StateMachine> Below(StateMachine machine) => machine.States.OfType<NestedState>()
        .Select(static state => state.Inner).OfType<StateMachine>().SelectMany(Below).Prepend(machine);

    /// <summary>
    /// The any-states have connections too, though they are not listed among the states.
    /// </summary>
    static IEnumerable<Node> Nodes(StateMachine machine) => machine.States.Concat<Node>(machine.AnyStates);

    [Fact]
    public void EveryStateCanBeReached()
    {
        foreach (var machine in machines)
        {
            var reached = new HashSet<State> { machine.StartState! };
            // The search begins at the start state and at the any-states, whose connections apply
            // wherever the machine is. The any-states are not put into `reached`, since they are
            // not places to arrive at.
            var open = new Queue<Node>(machine.AnyStates.Concat<Node>(reached));
            while (open.TryDequeue(out var node))
                foreach (var connection in node.Connections)
                    if (reached.Add(connection.Target!))
                        open.Enqueue(connection.Target!);
            Assert.Empty(machine.States.Except(reached).Select(state => $"{machine.Name}: {state}"));
        }
    }

    [Fact]
    public void EveryStateCanBeLeft()
    {
        // Its own way out, the back link, or one from any state of its graph or of one around it.
        foreach (var machine in machines)
            foreach (var state in machine.States.Where(static state => state is not (ExitState or LogoState)))
                Assert.True(
                    state.Connections.Count > 0 || state is DraylineState { IsPreviousState: true } || Around(machine).Any(CanMove),
                    $"{machine.Name}: nothing leads away from {state}");

        // A machine can be left from within by an any-state's connection, or from outside by a
        // connection of the state that holds it.
        static bool CanMove(StateMachine around) =>
            around.AnyStates.Any(static any => any.Connections.Count > 0) || around.Holder is { Connections.Count: > 0 };

        // Begins with the machine itself and goes outwards until one has no holder.
        static IEnumerable<StateMachine> Around(StateMachine? machine)
        {
            for (; machine != null; machine = machine.Holder?.Machine)
                yield return machine;
        }
    }

    [Fact]
    public void EveryEventOfTheMenuIsHeard()
    {
        var heard = machines.SelectMany(Nodes).SelectMany(static node => node.Connections)
            .Select(static connection => EventOf(connection.Condition?.GetType())).Where(static type => type != null).ToHashSet();
        // Pointer and pedals are no business of the states.
        var menu = typeof(ShowHomeMenuEvent).Assembly.GetTypes().Where(static type =>
            type.IsSubclassOf(typeof(AbstractUIEvent)) && !type.IsAbstract
            && !type.IsSubclassOf(typeof(AbstractPointerDataUIEvent)) && !type.Name.Contains("Button"));

        // The comparison works in both directions: a new event without an answer fails, and so
        // does a listed one that a state has begun to answer. Sorting makes the order of the types
        // in the assembly irrelevant.
        Assert.Equal(unheard.OrderBy(type => type.Name), menu.Where(type => !heard.Contains(type)).OrderBy(type => type.Name));

        // Climbs the base classes until it meets `Condition<T>` and returns T, so conditions
        // derived over several steps are found too. Others, and a missing condition, give null and
        // are filtered out.
        static Type? EventOf(Type? condition)
        {
            for (; condition != null; condition = condition.BaseType)
                if (condition.IsGenericType && condition.GetGenericTypeDefinition() == typeof(Condition<>))
                    return condition.GetGenericArguments()[0];
            return null;
        }
    }

    /// <summary>One press on "back" would take both.</summary>
    [Fact]
    public void NoStateWithABackLinkLiesInAnother()
    {
        foreach (var machine in machines)
            foreach (var linked in machine.States.OfType<DraylineState>().Where(static state => state.IsPreviousState))
                for (var holder = machine.Holder; holder != null; holder = holder.Machine?.Holder)
                    Assert.False(holder is DraylineState { IsPreviousState: true }, $"{linked} lies in {holder}");
    }

    /// <summary>Of two connections with the same test only the first is ever taken.</summary>
    [Fact]
    public void NoWayHidesAnother()
    {
        foreach (var node in machines.SelectMany(Nodes))
        {
            // The first connection without a condition is found and skipped, leaving those behind
            // it. In the order A, none, B, only B remains, and it must not wait for the finish as
            // well. Ordinary conditions may still follow.
            var afterDone = node.Connections.SkipWhile(static connection => connection.Condition != null).Skip(1);
            Assert.DoesNotContain(afterDone, static connection => connection.WaitsForFinish);
            // Conditions are compared by type alone. `TestCondition` is left out, so one node may
            // have several of them.
            var tests = node.Connections.Select(static connection => connection.Condition?.GetType())
                .Where(static type => type != null && type != typeof(TestCondition));
            Assert.Distinct(tests);
        }
    }
}
