/*
 * Wraps a map's pairs in an outer object and unwraps them again, while the map itself handles the
 * inner object through ISerializableDictionary, so no key or value type is needed here.
 */
using Newtonsoft.Json;

namespace Velmora.Json;

/// <summary>
/// The base needs its full name, since JsonConverter alone means the sealed class of this
/// namespace.
/// </summary>
sealed class SerializableDictionaryConverter : Newtonsoft.Json.JsonConverter
{
    public override bool CanConvert(Type objectType) => typeof(ISerializableDictionary).IsAssignableFrom(objectType);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        writer.WritePropertyName(SerializableDictionary.Member);
        ((ISerializableDictionary)value!).Write(writer, serializer);
        writer.WriteEndObject();
    }

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;
        if (reader.TokenType != JsonToken.StartObject)
            throw reader.Wrong("A map must be an object");

        var map = (ISerializableDictionary)Activator.CreateInstance(objectType)!;
        // Without the member the map stays empty; if it occurs twice, both sets of pairs land in
        // the same map.
        while (reader.ReadMember(out var name))
        {
            if (name.Equals(SerializableDictionary.Member, StringComparison.OrdinalIgnoreCase))
                map.Read(reader, serializer);
            else
                reader.Skip();
        }
        return map;
    }
}
