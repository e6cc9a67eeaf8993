namespace Velmora.Engine.Device;

/// <summary>Shows developers the switches of the running game.</summary>
public interface IConsole : IDisposable
{
    IReadOnlyList<ConsoleOption> Options { get; }

    bool IsShown { get; set; }

    /// <summary>A small display of frames a second in the corner.</summary>
    bool ShowsFrameRate { get; set; }

    /// <summary>
    /// Shows the readable properties of an object as values, which can be edited where they can be written, and its methods without
    /// parameters as buttons. <c>[Category]</c>, <c>[DisplayName]</c> and <see cref="SortAttribute"/> say where and how; members
    /// without a category are left out. A method may give a <see cref="ConsoleAnswer"/>, also later as a task.
    /// </summary>
    void Add(object options);
    void Remove(object options);

    void Add(ConsoleOption option);
    void Remove(ConsoleOption option);
}

/// <summary>Place of an option within its category; lower ones stand higher.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class SortAttribute(int priority) : Attribute
{
    public int Priority { get; } = priority;
}
