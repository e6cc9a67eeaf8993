using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AWS;

/// <summary>A newer backend may name a paint or a quest that this game has never heard of. It becomes a value that is none of ours.</summary>
public sealed class NewerEnumConverter : StringEnumConverter
{
    public override bool CanWrite => false;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var type = Nullable.GetUnderlyingType(objectType) ?? objectType;
        return reader is { TokenType: JsonToken.String, Value: string { Length: > 0 } name }
            ? Parse(type, name) ?? Enum.ToObject(type, int.MinValue)
            : base.ReadJson(reader, objectType, existingValue, serializer);
    }

    internal static Enum? Parse(Type type, string name)
    {
        if (Enum.TryParse(type, name, ignoreCase: true, out var value))
            return (Enum)value;
        Logging.Logger.CurrentLogger.LogWarning($"The backend names the {type.Name} '{name}', which this version does not know");
        return null;
    }
}
