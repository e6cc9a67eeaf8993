namespace Velmora.Engine.States;

/// <summary>A place in a graph from which connections lead away: a state, or "any state".</summary>
public abstract class Node(string name)
{
    static int count;
    readonly List<Connection> connections = [];

    public string Name { get; } = name;

    /// <summary>Tells nodes of the same name apart.</summary>
    public string Id { get; } = $"{name}#{Interlocked.Increment(ref count)}";

    public StateMachine? Machine { get; internal set; }

    /// <summary>Tested in this order; the first that passes is taken.</summary>
    public IReadOnlyList<Connection> Connections => connections;

    /// <summary>Conditions listen now: the node is the current state, or "any" of a running machine.</summary>
    internal bool IsListening { get; private set; }

    /// <summary>A connection that is added to the current state listens from then on.</summary>
    public void Add(Connection connection)
    {
        if (connections.Contains(connection))
            return;
        connection.Source = this;
        connections.Add(connection);
        if (IsListening)
            connection.Condition?.Enable(Machine!);
    }

    public void Remove(Connection connection)
    {
        if (connections.Remove(connection))
            connection.Condition?.Disable();
    }

    /// <summary>Whether a graph may lead from that node to this one.</summary>
    public virtual bool CanConnectFromSource(Node? source) => source != null;

    /// <summary>Whether a graph may lead from this node to that one.</summary>
    public virtual bool CanConnectToTarget(Node? target) => target is State;

    internal void Listen()
    {
        IsListening = true;
        for (var i = 0; i < connections.Count; i++)
            connections[i].Condition?.Enable(Machine!);
    }

    internal void StopListening()
    {
        IsListening = false;
        for (var i = 0; i < connections.Count; i++)
            connections[i].Condition?.Disable();
    }

    /// <summary>An error in one step is logged; the machine goes on as if the step had done nothing.</summary>
    internal void Guard(Action step, string stepName)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(error, $"State \"{Name}\" failed to {stepName}");
        }
    }

    public override string ToString() => Name;
}
