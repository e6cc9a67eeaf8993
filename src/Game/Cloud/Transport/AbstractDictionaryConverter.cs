/*
 * Reads a JSON object into a dictionary of the requested type. ReadJson creates it, then hands
 * each name and value to ParseKey and ParseValue of the derived class, along with the concrete
 * generic types.
 */
using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AWS;

/// <summary>Makes a new dictionary for each answer; it never writes one.</summary>
public abstract class AbstractDictionaryConverter<TKey, TValue> : JsonConverter
{
    public override bool CanRead => true;
    /// <summary>
    /// Makes the serializer write dictionaries in its usual way, without calling WriteJson.
    /// </summary>
    public override bool CanWrite => false;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException();

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var dictionary = (IDictionary)Activator.CreateInstance(objectType)!;
        // Anything but an object, such as null, gives an empty dictionary.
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

    /// <summary>
    /// With Enum and int as type arguments, this accepts a Dictionary from any enum type to int.
    /// </summary>
    public override bool CanConvert(Type objectType) =>
        objectType.IsAssignableTo(typeof(IDictionary)) && objectType.GetGenericArguments() is [var key, var value]
        && key.IsAssignableTo(typeof(TKey)) && value.IsAssignableTo(typeof(TValue));

    /// <summary>None leaves the entry out.</summary>
    protected abstract TKey? ParseKey(string name, Type keyType);
    protected abstract TValue ParseValue(JToken value, Type valueType);
}
