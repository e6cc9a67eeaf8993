using System.Globalization;
using Newtonsoft.Json;

namespace Velmora.Json;

/// <summary>What converters that read token by token share.</summary>
static class JsonReaderExtensions
{
    /// <summary>Steps to the value of the next member; false at the end of the object.</summary>
    public static bool ReadMember(this JsonReader reader, out string name)
    {
        name = "";
        if (!reader.Read())
            throw reader.Wrong("The text ends inside an object");
        if (reader.TokenType == JsonToken.EndObject)
            return false;
        name = (string)reader.Value!;
        if (!reader.Read())
            throw reader.Wrong("The text ends inside an object");
        return true;
    }

    public static float ReadFloat(this JsonReader reader) => reader.TokenType switch
    {
        JsonToken.Integer or JsonToken.Float => Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture),
        _ => throw reader.Wrong("A number is needed"),
    };

    /// <summary>An enumeration value by name in any letter case, or by number.</summary>
    public static T ReadName<T>(this JsonReader reader)
        where T : struct, Enum => reader.TokenType switch
        {
            JsonToken.Integer => (T)Enum.ToObject(typeof(T), reader.Value!),
            JsonToken.String when Enum.TryParse<T>((string)reader.Value!, ignoreCase: true, out var value) => value,
            _ => throw reader.Wrong($"'{reader.Value}' is no {typeof(T).Name}"),
        };

    public static JsonSerializationException Wrong(this JsonReader reader, string reason)
    {
        var line = reader as IJsonLineInfo;
        return new JsonSerializationException(
            $"{reason}. Path '{reader.Path}', line {line?.LineNumber ?? 0}.",
            reader.Path, line?.LineNumber ?? 0, line?.LinePosition ?? 0, null);
    }
}
