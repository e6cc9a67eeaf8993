namespace Velmora.Engine.Hosts;

/// <summary>No window can be opened here. The message is written for the player.</summary>
public sealed class NoWindowException(string message) : Exception(message);
