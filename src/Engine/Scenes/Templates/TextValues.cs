/*
 * Turns the text of an attribute into a value of the type that its member has. Read takes the
 * reader for the type from Readers, where MakeReader adds one at the first request, and lists call
 * Read again for each item. The readers made here report unsuitable text as a FormatException,
 * which TemplateBuilder turns into an error with file and line.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.Maths;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>Reads the values of attributes.</summary>
public static class TextValues
{
    /// <summary>
    /// Commas count as blanks, so "1,2" and "1 2" read alike.
    /// </summary>
    static readonly char[] Blanks = [' ', ',', '\t', '\n', '\r'];

    /// <summary>
    /// Holds null for a type that was asked for and cannot be read, so MakeReader need not search
    /// again.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Func<string, object?>?> Readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(bool)] = static text => bool.TryParse(text, out var value) ? value : throw new FormatException($"\"{text}\" is neither true nor false."),
        [typeof(Vector2)] = static text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = static text => Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = static text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = static text => Numbers(text, 3) is var n ? Transform.Euler(new(n[0], n[1], n[2])) : default,
        [typeof(Colour)] = static text => Colour.Parse(text),
        [typeof(Curve)] = static text => ReadCurve(text),
        [typeof(Sprite)] = static text => FindSprite(text),
        [typeof(ITexture)] = static text => FindSprite(text).Texture,
    };

    /// <summary>Teaches templates another kind of value.</summary>
    public static void Register<T>(Func<string, T> read) => Readers[typeof(T)] = text => read(text);

    public static bool CanRead(Type type) => ReaderOf(type) != null;

    /// <exception cref="FormatException">The text is no such value; says what was expected.</exception>
    public static object? Read(string text, Type type) =>
        ReaderOf(type) is { } read ? read(text) : throw new FormatException($"A value of the type {type.Name} cannot be written in a template.");

    static Sprite FindSprite(string name) =>
        Platform.Ui.FindSprite(name) ?? throw new FormatException($"There is no sprite \"{name}\".");

    static Func<string, object?>? ReaderOf(Type type) => Readers.GetOrAdd(type, MakeReader);

    /// <summary>
    /// The order of the cases matters: an enum or a number must be recognised before the search for
    /// a Parse method, which number types have too. Types already in Readers do not get here.
    /// </summary>
    static Func<string, object?>? MakeReader(Type type)
    {
        // An optional value is read like its inner type, so no text stands for null.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return ReaderOf(inner);
        // Enum.TryParse expects commas between combined values, so "Left Top" is passed on as
        // "Left,Top".
        if (type.IsEnum)
            return text => Enum.TryParse(type, text.Replace(' ', ','), ignoreCase: true, out var value)
                ? value
                : throw new FormatException($"\"{text}\" is not one of {string.Join(", ", Enum.GetNames(type))}.");
        // Items are divided at blanks and commas: "1, 2 3" for an int[] gives three numbers. A
        // string within a list can therefore hold neither.
        if (ElementOf(type) is { } element && CanRead(element))
            return text => MakeList(type, element, text.Split(Blanks, StringSplitOptions.RemoveEmptyEntries).Select(part => Read(part, element)));
        if (type.IsPrimitive || type == typeof(decimal))
            return text =>
            {
                // The invariant culture keeps "0.5" the same number on every computer. Text that
                // is no number and a number out of range, such as 300 for a byte, give the same
                // error.
                try
                {
                    return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
                }
                catch (Exception error) when (error is FormatException or OverflowException)
                {
                    throw new FormatException($"\"{text}\" is no number of the type {type.Name}.");
                }
            };
        // Any other type can be written if it has a public static Parse that takes one string.
        // Reflection wraps what Parse throws, so the inner message is taken out.
        if (type.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string)]) is { } parse)
            return text =>
            {
                try
                {
                    return parse.Invoke(null, [text]);
                }
                catch (TargetInvocationException error) when (error.InnerException != null)
                {
                    throw new FormatException(error.InnerException.Message);
                }
            };
        return null;
    }

    /// <summary>What the lists and arrays of a type hold; null for other types.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() is var kind
          && (kind == typeof(List<>) || kind == typeof(IReadOnlyList<>) || kind == typeof(IList<>) || kind == typeof(IEnumerable<>))
            ? type.GetGenericArguments()[0]
            : null;

    /// <summary>Makes a list or an array, as the type wants it.</summary>
    public static object MakeList(Type type, Type element, IEnumerable<object?> items)
    {
        // The element type is known only at run time, so the list is made by reflection. A List
        // also serves the interfaces that ElementOf accepts; only arrays need the copy below.
        var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        foreach (var item in items)
            list.Add(item);
        if (!type.IsArray)
            return list;
        var array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>
    /// A single number stands for all: "2" read as a Vector3 gives 2, 2, 2. Otherwise the count
    /// must match, so "1 2" for three numbers fails, and so does a text without any.
    /// </summary>
    static float[] Numbers(string text, int count)
    {
        var parts = text.Split(Blanks, StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
            if (parts.Length != count && parts.Length != 1
                || !float.TryParse(parts[parts.Length == 1 ? 0 : i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw new FormatException($"\"{text}\" are not {count} numbers.");
        return numbers;
    }

    /// <summary>Keys between commas, each "time value" or "time value slope-before slope-after".</summary>
    static Curve ReadCurve(string text)
    {
        var keys = new List<Keyframe>();
        foreach (var part in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // Four numbers make a key with slopes; anything else is read as two. "0 0, 1 1" gives
            // two keys, and a part with three numbers is refused by Numbers. Commas separate keys
            // here, so within a key only blanks can divide the numbers.
            var isSloped = part.Split(Blanks, StringSplitOptions.RemoveEmptyEntries).Length == 4;
            var numbers = Numbers(part, isSloped ? 4 : 2);
            keys.Add(isSloped ? new Keyframe(numbers[0], numbers[1], numbers[2], numbers[3]) : new Keyframe(numbers[0], numbers[1]));
        }
        // Empty parts were dropped above, so a text of nothing but commas ends here as well.
        return keys.Count > 0 ? new Curve([.. keys]) : throw new FormatException("A curve needs keys, such as \"0 0, 1 1\".");
    }
}
