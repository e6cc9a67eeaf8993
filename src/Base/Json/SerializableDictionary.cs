using Newtonsoft.Json;

namespace Velmora.Json;

/// <summary>
/// A map whose text form is an object with the one member "dictionary", so that documents can give maps more members later.
/// </summary>
[JsonConverter(typeof(SerializableDictionaryConverter))]
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, ISerializableDictionary
    where TKey : notnull
{
    void ISerializableDictionary.Write(JsonWriter writer, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in this)
        {
            writer.WritePropertyName(key.ToString()!);
            serializer.Serialize(writer, value);
        }
        writer.WriteEndObject();
    }

    void ISerializableDictionary.Read(JsonReader reader, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
            throw reader.Wrong("A map must be an object");
        while (reader.ReadMember(out var name))
        {
            var key = typeof(TKey).IsEnum
                ? Enum.TryParse(typeof(TKey), name, ignoreCase: true, out var parsed)
                    ? (TKey)parsed
                    : throw reader.Wrong($"'{name}' is no {typeof(TKey).Name}")
                : (TKey)(object)name;
            this[key] = serializer.Deserialize<TValue>(reader)!;
        }
    }
}

public static class SerializableDictionary
{
    /// <summary>The one member of a map's text form.</summary>
    public const string Member = "dictionary";
}

interface ISerializableDictionary
{
    void Write(JsonWriter writer, JsonSerializer serializer);

    void Read(JsonReader reader, JsonSerializer serializer);
}
