namespace Velmora.Engine.States;

/// <summary>
/// Writes connections as a table reads: from, on what, to.
/// <code>
/// graph.Any.Again().On&lt;ShopCondition&gt;().To(shop);
/// graph.From(init).Done().If&lt;TutorialCondition&gt;().To(tutorials);
/// graph.From(init, tutorials).Done().To(idle);
/// </code>
/// </summary>
public readonly record struct ConnectionBuilder
{
    readonly StateMachine machine;
    readonly Node[] sources;

    Func<ConditionTask>? MakeCondition { get; init; }
    bool WaitsForFinish { get; init; }
    bool EntersAgain { get; init; }

    internal ConnectionBuilder(StateMachine machine, Node[] sources)
    {
        this.machine = machine;
        this.sources = sources;
    }

    /// <summary>The state must have finished.</summary>
    public ConnectionBuilder Done() => this with { WaitsForFinish = true };

    /// <summary>Also when the target is running already; for connections from "any state".</summary>
    public ConnectionBuilder Again() => this with { EntersAgain = true };

    public ConnectionBuilder On<T>() where T : ConditionTask, new() => On(static () => new T());

    /// <param name="makeCondition">Called once for each source: two states cannot share a condition.</param>
    public ConnectionBuilder On(Func<ConditionTask> makeCondition) => MakeCondition == null
        ? this with { MakeCondition = makeCondition }
        : throw new InvalidOperationException("A connection has one condition. Write a second connection.");

    /// <summary>Like <see cref="On{T}()"/>; reads better for a condition that is asked than for one that listens.</summary>
    public ConnectionBuilder If<T>() where T : ConditionTask, new() => On<T>();
    public ConnectionBuilder If(Func<bool> test) => On(() => new TestCondition(test));

    public StateMachine To(State target)
    {
        machine.Add(target);
        foreach (var source in sources)
        {
            if (MakeCondition == null && (!WaitsForFinish || source is AnyState))
                throw new InvalidOperationException($"The way from \"{source}\" to \"{target}\" has no condition.");
            if (!source.CanConnectToTarget(target) || !target.CanConnectFromSource(source))
                throw new InvalidOperationException($"\"{source}\" must not lead to \"{target}\".");
            if (source is State state && state.Connections.Count >= state.MaxConnections)
                throw new InvalidOperationException($"\"{source}\" has no room for a connection to \"{target}\".");
            source.Add(new Connection
            {
                Target = target,
                Condition = MakeCondition?.Invoke(),
                WaitsForFinish = WaitsForFinish,
                Again = EntersAgain,
            });
        }
        return machine;
    }

    /// <summary>Leads to a main state by way of its loading state.</summary>
    public StateMachine Load(State target) => To(machine.LoadingBefore(target));
}
