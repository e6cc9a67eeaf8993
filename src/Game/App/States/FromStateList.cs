using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>Connections from every state but some. Nothing in the game uses it today.</summary>
public sealed class FromStateList(params State[] excluded) : AnyState("FROM STATE LIST")
{
    readonly HashSet<string> _exludedUIDs = [.. excluded.Select(state => state.Id)];

    protected override bool OnUpdate() => Machine?.Current is { } current && !_exludedUIDs.Contains(current.Id) && base.OnUpdate();
}
