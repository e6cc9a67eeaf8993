namespace Drayline.Debugging;

/// <summary>Thrown on purpose, to see what becomes of an error that nobody catches.</summary>
public sealed class TestException(string message) : Exception(message);
