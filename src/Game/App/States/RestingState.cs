namespace Drayline.Core.States;

/// <summary>Rests until something leads away; what it holds goes on inside it.</summary>
public sealed class RestingState(string name = "Idle") : DraylineState(name);
