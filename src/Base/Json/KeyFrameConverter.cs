/*
 * Writes a curve key as an object of named members and reads it back in any member order. The
 * serializer's default handling decides whether zeros are written. Reading starts from an all-zero
 * key, so members left out come back as the zeros they were. AnimationCurveConverter uses the same
 * Read for keys inside a curve.
 */
using Newtonsoft.Json;
using Velmora.Maths;

namespace Velmora.Json;

/// <summary>One key of a curve.</summary>
public sealed class KeyFrameConverter : JsonConverter<Keyframe>
{
    // Old texts carry this member; it never had a meaning.
    const string TangentMode = "tangentMode";

    public override void WriteJson(JsonWriter writer, Keyframe value, JsonSerializer serializer)
    {
        // HasFlag also holds for IgnoreAndPopulate, which the config settings use. A key with time
        // 1 and zeros elsewhere then becomes an object with time alone.
        var leavesOutZeros = serializer.DefaultValueHandling.HasFlag(DefaultValueHandling.Ignore);
        writer.WriteStartObject();
        Write("time", value.Time);
        Write("value", value.Value);
        Write("inTangent", value.InTangent);
        Write("outTangent", value.OutTangent);
        Write("inWeight", value.InWeight);
        Write("outWeight", value.OutWeight);
        if (!leavesOutZeros || value.WeightedMode != WeightedMode.None)
        {
            writer.WritePropertyName("weightedMode");
            serializer.Serialize(writer, value.WeightedMode);
        }
        if (!leavesOutZeros)
        {
            writer.WritePropertyName(TangentMode);
            writer.WriteValue(0);
        }
        writer.WriteEndObject();

        void Write(string name, float number)
        {
            if (leavesOutZeros && number == 0)
                return;
            writer.WritePropertyName(name);
            writer.WriteValue(number);
        }
    }

    /// <summary>
    /// Names must match exactly here, unlike inside a curve: "Time" in a lone key is skipped, and
    /// the time stays 0.
    /// </summary>
    public override Keyframe ReadJson(
        JsonReader reader, Type objectType, Keyframe existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        Read(reader, StringComparison.Ordinal);

    /// <summary>
    /// Expects the reader on the opening brace and leaves it on the closing one, which the loop
    /// over a curve's keys relies on.
    /// </summary>
    internal static Keyframe Read(JsonReader reader, StringComparison names)
    {
        if (reader.TokenType != JsonToken.StartObject)
            throw reader.Wrong("A key of a curve must be an object");

        var key = default(Keyframe);
        // ReadMember stops on the value, so each branch must use up just that value. A repeated
        // name overwrites the earlier one.
        while (reader.ReadMember(out var name))
        {
            if (name.Equals("time", names))
                key.Time = reader.ReadFloat();
            else if (name.Equals("value", names))
                key.Value = reader.ReadFloat();
            else if (name.Equals("inTangent", names))
                key.InTangent = reader.ReadFloat();
            else if (name.Equals("outTangent", names))
                key.OutTangent = reader.ReadFloat();
            else if (name.Equals("inWeight", names))
                key.InWeight = reader.ReadFloat();
            else if (name.Equals("outWeight", names))
                key.OutWeight = reader.ReadFloat();
            else if (name.Equals("weightedMode", names))
                key.WeightedMode = reader.ReadName<WeightedMode>();
            else
                reader.Skip();
        }
        return key;
    }
}
