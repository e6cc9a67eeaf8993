using System.ComponentModel;
using System.Globalization;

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

    /// <summary>The texts that can be chosen; null where any can be written.</summary>
    public Func<IEnumerable<string>>? Choices { get; init; }

    /// <summary>A number outside is moved to the nearer end.</summary>
    public (double Min, double Max)? Range { get; init; }

    /// <summary>Above 0: buttons beside the number change it by so much.</summary>
    public double Increment { get; init; }

    /// <summary>What is typed is shown as stars.</summary>
    public bool IsSecret { get; init; }

    /// <summary>What a tester should know once he has changed it.</summary>
    public string Note { get; init; } = "";

    /// <summary>Does it. It may give a <see cref="ConsoleAnswer"/>, or a task with or without one.</summary>
    public Func<object?>? Call { get; init; }

    /// <summary>The object that it was found on.</summary>
    internal object? Owner { get; init; }

    public string Text => Convert.ToString(Read?.Invoke(), CultureInfo.InvariantCulture) ?? "";

    /// <summary>Calls it and waits for its end.</summary>
    public async Task<ConsoleAnswer> Run()
    {
        switch (Call?.Invoke())
        {
            case ConsoleAnswer answer:
                return answer;
            case Task<ConsoleAnswer> later:
                return await later;
            case Task work:
                await work;
                break;
        }
        return ConsoleAnswer.Done;
    }

    /// <summary>Writes the value that a text stands for. A text that stands for none changes nothing.</summary>
    public ConsoleAnswer Enter(string text)
    {
        if (Write is null)
            return ConsoleAnswer.Failure("it can only be read");
        if (Parse(text) is not { } value)
            return ConsoleAnswer.Failure($"\"{text}\" is no value for it");
        Write(value);
        return Note.Length > 0 ? $"{Text}. {Note}" : Text;
    }

    object? Parse(string text)
    {
        var type = Type ?? typeof(string);
        if (Choices?.Invoke().Contains(text) == false)
            return null;
        try
        {
            var value = TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
            if (value is float.NaN or float.PositiveInfinity or float.NegativeInfinity)
                return null;
            return Range is var (min, max)
                ? Convert.ChangeType(Math.Clamp(Convert.ToDouble(value, CultureInfo.InvariantCulture), min, max), type, CultureInfo.InvariantCulture)
                : value;
        }
        catch (Exception error) when (error is ArgumentException or FormatException)
        {
            return null;
        }
    }
}
