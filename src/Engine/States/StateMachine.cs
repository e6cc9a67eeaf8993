namespace Velmora.Engine.States;

/// <summary>
/// A graph of states of which one is current. Each update tests the connections of "any state", then those of the current
/// state, in their order, and takes the first that passes; without one the current state updates. So nothing is entered
/// inside an event, and an outer machine moves before the machines its states hold.
/// </summary>
public sealed class StateMachine(string name)
{
    readonly List<State> states = [];
    readonly List<AnyState> anyStates = [];
    readonly Dictionary<State, State> loadings = [];
    AnyState? any;
    State? startState;
    long turn;

    public string Name { get; } = name;
    public IReadOnlyList<State> States => states;
    public IReadOnlyList<AnyState> AnyStates => anyStates;

    /// <summary>Entered at the start; the first state that was added, unless another is named.</summary>
    public State? StartState
    {
        get => startState ?? states.FirstOrDefault();
        set
        {
            startState = value;
            if (value != null)
                Add(value);
        }
    }

    public State? Current { get; private set; }

    /// <summary>The state from which the current one was entered.</summary>
    public State? Previous { get; private set; }

    public bool IsRunning { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>The state that holds this machine.</summary>
    public NestedState? Holder { get; internal set; }

    /// <summary>The names of the current state and of those inside it: "MainGarage/Home Menu".</summary>
    public string Path
    {
        get
        {
            var path = Current?.Name ?? "";
            return Current is NestedState { Inner.Current: not null } nested ? $"{path}/{nested.Inner.Path}" : path;
        }
    }

    /// <summary>Told after a state was left and before the next one is entered.</summary>
    public event Action<State?, State>? Changing;

    /// <summary>Counts the updates of the outermost machine: what is heard in one turn counts until the next.</summary>
    internal long Turn => Holder?.Machine?.Turn ?? turn;

    /// <summary>Makes the state that goes between two main states; needed by <see cref="ConnectionBuilder.Load"/>.</summary>
    public Func<State>? MakeLoading { get; set; }

    public void Add(Node node)
    {
        if (node.Machine == this)
            return;
        if (node.Machine != null)
            throw new InvalidOperationException($"\"{node.Name}\" belongs to the machine \"{node.Machine.Name}\" already.");
        node.Machine = this;
        if (node is State state)
            states.Add(state);
        else if (node is AnyState anyState)
        {
            anyStates.Add(anyState);
            if (IsRunning)
                anyState.Listen();
        }
    }

    /// <summary>Begins a connection: <c>graph.From(garage).On&lt;GarageToRace&gt;().To(race)</c>.</summary>
    public ConnectionBuilder From(params Node[] sources)
    {
        foreach (var source in sources)
            Add(source);
        return new ConnectionBuilder(this, sources);
    }

    /// <summary>Begins a connection that leads away from every state.</summary>
    public ConnectionBuilder Any => From(any ??= new AnyState());

    /// <summary>Enters the start state before it returns.</summary>
    public void Start()
    {
        if (IsRunning)
        {
            IsPaused = false;
            return;
        }
        var start = StartState ?? throw new InvalidOperationException($"The machine \"{Name}\" has no states.");
        IsRunning = true;
        IsPaused = false;
        Previous = null;
        foreach (var anyState in anyStates)
            anyState.Listen();
        Enter(start);
    }

    public void Update()
    {
        if (!IsRunning || IsPaused)
            return;
        if (Holder == null)
            turn++;
        for (var i = 0; i < anyStates.Count; i++)
            if (anyStates[i].OnUpdate() || !IsRunning)
                return;

        var current = Current!;
        for (var i = 0; i < current.Connections.Count; i++)
            if (current.Connections[i] is var connection && connection.Passes(current))
            {
                Enter(connection.Target!);
                return;
            }

        if (current.IsFinished && current.Connections.Count == 0 && anyStates.Count == 0)
        {
            Stop();
            Holder?.Finish(current.HasSucceeded);
            return;
        }
        current.Update();
    }

    /// <summary>Leaves the current state and enters another without asking a connection.</summary>
    public void Enter(State next)
    {
        if (!IsRunning)
            throw new InvalidOperationException($"The machine \"{Name}\" is not running.");
        Add(next);
        var last = Current;
        last?.Exit();
        // The exit step may have stopped the machine, or led it elsewhere.
        if (!IsRunning || Current != last)
            return;
        Previous = last;
        Current = next;
        Changing?.Invoke(last, next);
        next.Enter();
    }

    /// <summary>Stands still, with its conditions listening, until it is started again.</summary>
    public void Pause()
    {
        if (!IsRunning || IsPaused)
            return;
        IsPaused = true;
        Current?.Pause();
    }

    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        Current?.Exit();
        foreach (var anyState in anyStates)
            anyState.StopListening();
        foreach (var state in states)
            state.MachineStopped();
        Current = null;
    }

    /// <summary>One loading state for each target, whoever leads there.</summary>
    internal State LoadingBefore(State target)
    {
        if (loadings.TryGetValue(target, out var loading))
            return loading;
        if (MakeLoading == null)
            throw new InvalidOperationException($"The machine \"{Name}\" does not know how to make a loading state.");
        loading = MakeLoading();
        From(loading).Done().To(target);
        return loadings[target] = loading;
    }
}
