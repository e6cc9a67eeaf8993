using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Config;

/// <summary>
/// Reads documents for the game and its backend alike, so that both understand the same of one that is damaged or newer than
/// they are: what cannot be used is left out, and only a text that is no document at all fails, with a <see cref="JsonException"/>.
/// </summary>
/// <param name="warn">Hears of everything that is left out or replaced.</param>
public sealed class DocumentReader(Action<string> warn)
{
    public Config ReadConfig(string json)
    {
        var config = Read<Config>(json, "config");
        ConfigRepair.Mend(config, new Rows("config", warn));
        return config.Cars.Count > 0 ? config : throw new JsonSerializationException("It has no truck that drives");
    }

    public AdditionalConfig ReadEconomy(string staticPart, string dynamicPart = "{}")
    {
        const string name = "additional config";
        var changes = JObject.Parse(dynamicPart);
        // A tree doubles the work, and most days nothing is laid over it.
        var economy = changes.HasValues
            ? ReadKnown<AdditionalConfig>(ConfigMerge.Merge(JObject.Parse(staticPart), changes), name)
            : Read<AdditionalConfig>(staticPart, name);
        EconomyRepair.Mend(economy, new Rows(name, warn));
        economy.MapTrucks();
        return economy;
    }

    /// <param name="name">Of the document, for the warnings.</param>
    public T Read<T>(string json, string name)
    {
        try
        {
            return JsonConverter.ForConfig.DeserializeObject<T>(json) ?? throw new JsonSerializationException("The text is empty");
        }
        catch (Exception e) when (KnownValues.IsMisreading(e))
        {
            // Perhaps sound text with a value that this version does not know: worth a second, slower look.
            return ReadKnown<T>(JToken.Parse(json), name);
        }
    }

    T ReadKnown<T>(JToken document, string name) =>
        new KnownValues(what => warn($"Left out of the {name}: {what}")).Keep(document, typeof(T))
        && JsonConverter.ForConfig.DeserializeObject<T>(document) is { } record
            ? record
            : throw new JsonSerializationException("Nothing of the text can be read");
}
