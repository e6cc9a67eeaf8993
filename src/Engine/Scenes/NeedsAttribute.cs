namespace Velmora.Engine.Scenes;

/// <summary>
/// Components that a template puts on the same object first, so that one element is enough: a game's button brings the toolkit's
/// button with it.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(params Type[] components) : Attribute
{
    public IReadOnlyList<Type> Components { get; } = components;
}
