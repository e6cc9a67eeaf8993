using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Utils;

/// <summary>
/// Lines of text as records: each public field and property of the record takes one value, fields first, in the order in which
/// they are declared. Values may stand in quotation marks; a doubled mark inside becomes an apostrophe.
/// Nothing in the game uses it today.
/// </summary>
public static class CSVParser
{
    /// <param name="report">Gets the reason when the text cannot be read; the result is then empty.</param>
    public static List<T> ReadText<T>(string text, char delimiter, bool hasHeader = false, Action<string>? report = null)
        where T : class, new()
    {
        try
        {
            return Read<T>(text.Split(["\r\n", "\r", "\n"], StringSplitOptions.RemoveEmptyEntries), delimiter, hasHeader);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            report?.Invoke($"Can't parse text: {e.Message}");
            return [];
        }
    }

    /// <inheritdoc cref="ReadText{T}"/>
    public static List<T> ReadFile<T>(string filePath, char delimiter, bool hasHeader = false, Action<string>? report = null)
        where T : class, new()
    {
        using var reader = new StreamReader(filePath, Encoding.UTF8);
        try
        {
            return Read<T>(Lines(reader), delimiter, hasHeader);
        }
        catch (Exception e) when (e is FormatException or OverflowException or IOException)
        {
            report?.Invoke($"Can't parse file {filePath}: {e.Message}");
            return [];
        }
    }

    /// <summary>Nothing is put in quotation marks: values must not hold the delimiter or a line end.</summary>
    public static string WriteText<T>(string delimiter, IEnumerable<T> records)
    {
        var columns = Columns<T>();
        var text = new StringBuilder();
        foreach (var record in records)
            text.AppendJoin(delimiter, columns.Select(column => Convert.ToString(column.Get(record!), CultureInfo.InvariantCulture)))
                .AppendLine();
        return text.ToString();
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public static void WriteFile<T>(string filePath, string delimiter, IEnumerable<T> records) =>
        File.WriteAllText(filePath, WriteText(delimiter, records));

    readonly record struct Column(Type Type, Func<object, object?> Get, Action<object, object?> Set);

    static List<Column> Columns<T>()
    {
        const BindingFlags members = BindingFlags.Public | BindingFlags.Instance;
        return
        [
            .. typeof(T).GetFields(members).OrderBy(field => field.MetadataToken)
                .Select(field => new Column(field.FieldType, field.GetValue, field.SetValue)),
            .. typeof(T).GetProperties(members).OrderBy(property => property.MetadataToken)
                .Select(property => new Column(property.PropertyType, property.GetValue, property.SetValue)),
        ];
    }

    static IEnumerable<string> Lines(StreamReader reader)
    {
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    static List<T> Read<T>(IEnumerable<string> lines, char delimiter, bool hasHeader) where T : class, new()
    {
        var columns = Columns<T>();
        var mark = Regex.Escape(delimiter.ToString());
        var field = new Regex($"{mark}(\"(?:\"\"|[^\"])*\"|[^{mark}]*)");
        var records = new List<T>();
        foreach (var line in lines.Skip(hasHeader ? 1 : 0))
        {
            var values = field.Matches(delimiter + line)
                .Select(match => match.Groups[1].Value.Trim('"').Replace("\"\"", "'")).ToList();
            if (values.Count != columns.Count)
                throw new FormatException($"Incorrect column count (Line: {records.Count + 1}; Columns length: {values.Count}; "
                    + $"Fields length: {columns.Count}; Type: {typeof(T)}");
            var record = new T();
            for (var i = 0; i < values.Count; i++)
                columns[i].Set(record, Parse(values[i], columns[i].Type));
            records.Add(record);
        }
        return records;
    }

    static object Parse(string value, Type type)
    {
        if (type == typeof(string))
            return value;
        if (type == typeof(int))
            return int.Parse(value, CultureInfo.InvariantCulture);
        if (type == typeof(float))
            return float.Parse(value, CultureInfo.InvariantCulture);
        throw new FormatException($"Type {type} unsupported");
    }
}
