using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Velmora.Json;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Config;

/// <summary>Cuts out of a document what its records cannot hold.</summary>
/// <remarks>
/// A record loses the one member, a map the one entry. A row of a list goes as a whole: with a 0 in place of what it
/// said, the price of a new component would become that of the engine, and an unreadable price none at all.
/// </remarks>
sealed class KnownValues(Action<string> leftOut)
{
    readonly JsonSerializer serializer = JsonSerializer.CreateDefault(JsonConverter.ConfigSettings());

    public static bool IsMisreading(Exception e) =>
        e is JsonException or FormatException or OverflowException or InvalidCastException or ArgumentException;

    /// <summary>False when nothing is left that the type could be read from.</summary>
    public bool Keep(JToken value, Type type, bool isRow = false)
    {
        var contract = serializer.ContractResolver.ResolveContract(type);
        if (serializer.Converters.Any(converter => converter.CanConvert(type)))
            return CanRead(value, type);
        return (contract, value) switch
        {
            (JsonDictionaryContract { Converter: not null } map, JObject wrapper) =>
                wrapper.GetValue(SerializableDictionary.Member, StringComparison.OrdinalIgnoreCase) is not { } entries || KeepEntries(entries, map),
            (JsonDictionaryContract map, JObject) => KeepEntries(value, map),
            (JsonArrayContract list, JArray rows) => KeepRows(rows, list.CollectionItemType!),
            (JsonObjectContract record, JObject members) => KeepMembers(members, record, isRow),
            _ => CanRead(value, type),
        };
    }

    bool KeepMembers(JObject members, JsonObjectContract record, bool isRow)
    {
        foreach (var member in members.Properties().ToArray())
        {
            if (record.Properties.GetClosestMatchProperty(member.Name) is not { Ignored: false } field || Keep(member.Value, field.PropertyType!))
                continue;
            if (isRow)
            {
                leftOut($"{members.Path}, for its {member.Name} is {Short(member.Value)}");
                return false;
            }
            Cut(member);
        }
        return true;
    }

    bool KeepEntries(JToken entries, JsonDictionaryContract map)
    {
        if (entries is not JObject named)
            return false;
        foreach (var entry in named.Properties().ToArray())
        {
            if (!CanRead(entry.Name, map.DictionaryKeyType!) || !Keep(entry.Value, map.DictionaryValueType!))
                Cut(entry);
        }
        return true;
    }

    bool KeepRows(JArray rows, Type type)
    {
        // Numbers are known by their places, so a list of them is good only as a whole.
        if (serializer.ContractResolver.ResolveContract(type) is not JsonObjectContract)
            return rows.All(row => Keep(row, type));
        foreach (var row in rows.Where(row => !KeepRow(row, type)).ToArray())
            row.Remove();
        return true;
    }

    bool KeepRow(JToken row, Type type)
    {
        if (row is JObject)
            return Keep(row, type, isRow: true);
        leftOut($"{row.Path}, which is {Short(row)}");
        return false;
    }

    bool CanRead(JToken value, Type type)
    {
        try
        {
            value.ToObject(type, serializer);
            return true;
        }
        catch (Exception e) when (IsMisreading(e))
        {
            return false;
        }
    }

    void Cut(JProperty member)
    {
        leftOut($"{member.Path}, which is {Short(member.Value)}");
        member.Remove();
    }

    static string Short(JToken value) => value.ToString(Formatting.None) is var text && text.Length > 60 ? text[..60] + " ..." : text;
}
