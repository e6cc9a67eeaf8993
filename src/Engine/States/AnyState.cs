namespace Velmora.Engine.States;

/// <summary>Connections that lead away from whichever state is current. They are tested before that state's own.</summary>
public class AnyState(string name = "Any") : Node(name)
{
    public override bool CanConnectFromSource(Node? source) => false;

    /// <summary>Enters the target of the first connection that passes.</summary>
    /// <returns>Whether there was one.</returns>
    protected internal virtual bool OnUpdate()
    {
        if (Machine?.Current is not { } current)
            return false;
        for (var i = 0; i < Connections.Count; i++)
        {
            var connection = Connections[i];
            var leadsElsewhere = connection.Again || connection.Target != current || current.IsFinished;
            if (connection.Condition == null || !leadsElsewhere || !connection.Passes(current))
                continue;
            Machine.Enter(connection.Target!);
            return true;
        }
        return false;
    }
}
