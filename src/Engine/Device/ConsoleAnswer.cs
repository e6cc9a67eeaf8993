namespace Velmora.Engine.Device;

/// <summary>What an option of the console says to the one who used it.</summary>
public readonly record struct ConsoleAnswer(string Text, bool IsFailure = false)
{
    public static readonly ConsoleAnswer Done = new("done");

    public static ConsoleAnswer Failure(string why) => new(why, IsFailure: true);

    public static implicit operator ConsoleAnswer(string text) => new(text);
}
