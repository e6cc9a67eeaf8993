/*
 * Turns a curve into JSON and back by the position of its members. Writing hands each key and both
 * wrap modes to the serializer, whose registered converters decide their form. Reading calls
 * KeyFrameConverter directly, gathers keys and modes in the order met, and builds the unchangeable
 * curve only after the object has ended.
 */
using Newtonsoft.Json;
using Velmora.Maths;

namespace Velmora.Json;

/// <summary>
/// A curve is an object of keys, wrap mode before and wrap mode after, told apart by their order and not by their names.
/// </summary>
public sealed class AnimationCurveConverter : JsonConverter<Curve>
{
    public override void WriteJson(JsonWriter writer, Curve? value, JsonSerializer serializer)
    {
        if (value is null)
        {
            writer.WriteNull();
            return;
        }
        writer.WriteStartObject();
        writer.WritePropertyName("keys");
        writer.WriteStartArray();
        foreach (var key in value.Keys)
            serializer.Serialize(writer, key);
        writer.WriteEndArray();
        writer.WritePropertyName("preWrapMode");
        // Written even at its default, because the reader counts members: without it, the mode
        // after would be taken for the mode before.
        serializer.Serialize(writer, value.PreWrapMode);
        writer.WritePropertyName("postWrapMode");
        serializer.Serialize(writer, value.PostWrapMode);
        writer.WriteEndObject();
    }

    public override Curve ReadJson(JsonReader reader, Type objectType, Curve? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
            throw reader.Wrong("A curve must be an object");

        var keys = new List<Keyframe>();
        var modes = (Before: WrapMode.Default, After: WrapMode.Default);
        var member = 0;
        for (; reader.ReadMember(out _); member++)
        {
            if (member == 0)
                ReadKeys(reader, keys);
            else if (member == 1)
                modes.Before = reader.ReadName<WrapMode>();
            else if (member == 2)
                modes.After = reader.ReadName<WrapMode>();
            else
                reader.Skip();
        }
        // Further members are skipped yet counted, so only a shortage fails: keys and a single
        // mode leave the count at 2.
        if (member < 3)
            throw reader.Wrong("A curve needs keys and two wrap modes");
        return new Curve(keys.ToArray(), modes.Before, modes.After);
    }

    static void ReadKeys(JsonReader reader, List<Keyframe> keys)
    {
        if (reader.TokenType != JsonToken.StartArray)
            throw reader.Wrong("A curve must begin with the list of its keys");
        // Each key is read up to its closing brace, so the next Read lands on another key or on
        // the closing bracket.
        while (reader.Read() && reader.TokenType != JsonToken.EndArray)
            keys.Add(KeyFrameConverter.Read(reader, StringComparison.OrdinalIgnoreCase));
    }
}
