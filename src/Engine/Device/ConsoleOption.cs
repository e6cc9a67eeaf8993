namespace Velmora.Engine.Device;

/// <summary>One line of the console: a value, or something to do.</summary>
public sealed class ConsoleOption(string category, string name)
{
    public string Category { get; } = category;
    public string Name { get; } = name;
    public int Sort { get; init; }

    public Type? Type { get; init; }
    public Func<object?>? Read { get; init; }

    /// <summary>Null: the value can only be read.</summary>
    public Action<object?>? Write { get; init; }
    public Action? Call { get; init; }

    /// <summary>The object that it was found on.</summary>
    internal object? Owner { get; init; }
}
