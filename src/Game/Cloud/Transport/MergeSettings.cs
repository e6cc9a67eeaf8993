using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace AWS;

/// <summary>
/// How an answer is merged into what the game already holds: an absent or null member keeps its value, objects are filled in
/// place, and lists and maps take the new content instead of growing.
/// </summary>
public sealed class ListAndDictionaryClearingContractResolver : DefaultContractResolver
{
    static readonly SerializationCallback ClearListCallback = static (o, _) =>
    {
        if (o is IList { IsReadOnly: false } list and not Array)
            list.Clear();
    };

    static readonly SerializationCallback ClearDictionaryCallback = static (o, _) =>
    {
        if (o is IDictionary { IsReadOnly: false } dictionary)
            dictionary.Clear();
    };

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        if (objectType.IsAssignableTo(typeof(IDictionary)))
            contract.OnDeserializingCallbacks.Add(ClearDictionaryCallback);
        return contract;
    }

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = base.CreateArrayContract(objectType);
        if (!objectType.IsArray && objectType.IsAssignableTo(typeof(IList)))
            contract.OnDeserializingCallbacks.Add(ClearListCallback);
        return contract;
    }
}

/// <summary>Makes a new dictionary for each answer; it never writes one.</summary>
public abstract class AbstractDictionaryConverter<TKey, TValue> : JsonConverter
{
    public override bool CanRead => true;
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException();

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var dictionary = (IDictionary)Activator.CreateInstance(objectType)!;
        if (reader.TokenType != JsonToken.StartObject)
            return dictionary;
        var types = objectType.GetGenericArguments();
        foreach (var (name, value) in JObject.Load(reader))
        {
            if (ParseKey(name, types[0]) is { } key)
                dictionary.Add(key, ParseValue(value!, types[1]));
        }
        return dictionary;
    }

    public override bool CanConvert(Type objectType) =>
        objectType.IsAssignableTo(typeof(IDictionary)) && objectType.GetGenericArguments() is [var key, var value]
        && key.IsAssignableTo(typeof(TKey)) && value.IsAssignableTo(typeof(TValue));

    /// <summary>None leaves the entry out.</summary>
    protected abstract TKey? ParseKey(string name, Type keyType);
    protected abstract TValue ParseValue(JToken value, Type valueType);
}

public abstract class AbstractTIntDictionaryConverter<T> : AbstractDictionaryConverter<T, int>
{
    protected override int ParseValue(JToken value, Type valueType) => (int?)value ?? 0;
}

public sealed class StringIntDictionaryConverter : AbstractTIntDictionaryConverter<string>
{
    protected override string ParseKey(string name, Type keyType) => name;
}

public sealed class EnumIntDictionaryConverter : AbstractTIntDictionaryConverter<Enum>
{
    protected override Enum? ParseKey(string name, Type keyType) => NewerEnumConverter.Parse(keyType, name);
}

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

public static class JsonExtensions
{
    /// <summary>Fills an object from a tree that has been read already.</summary>
    public static void Populate<T>(this JToken value, [DisallowNull] T target, JsonSerializerSettings? settings = null)
    {
        using var reader = value.CreateReader();
        JsonSerializer.CreateDefault(settings).Populate(reader, target);
    }
}
