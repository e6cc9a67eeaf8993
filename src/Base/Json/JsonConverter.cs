using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Velmora.Json;

/// <summary>JSON with fixed settings. <see cref="ForConfig"/> is the form of all documents, replays and truck looks.</summary>
public sealed class JsonConverter(JsonSerializerSettings? settings) : IConverter
{
    static JsonConverter? forConfig;

    readonly JsonSerializerSettings settings = settings ?? new JsonSerializerSettings();

    public JsonConverter()
        : this(null)
    {
    }

    /// <summary>
    /// Members at their defaults are left out of the text, and members that the text lacks go back to their defaults,
    /// whatever a constructor put there. Enumerations travel as names.
    /// </summary>
    public static JsonConverter ForConfig => forConfig ??= new JsonConverter(ConfigSettings());

    /// <summary>New settings like those of <see cref="ForConfig"/>, for readers that add an error handler.</summary>
    public static JsonSerializerSettings ConfigSettings() => new()
    {
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
        ContractResolver = ShouldSerializeWriteOnlyPropertyOrFieldsResolver.Shared,
        Culture = CultureInfo.InvariantCulture,
        Converters = { new StringEnumConverter(), new AnimationCurveConverter(), new KeyFrameConverter() },
    };

    public string SerializeObject(object? value) => JsonConvert.SerializeObject(value, Formatting.Indented, settings);

    public string SerializeObjectRaw(object? value) => JsonConvert.SerializeObject(value, Formatting.None, settings);

    public T? DeserializeObject<T>(string json) => JsonConvert.DeserializeObject<T>(json, settings);

    /// <summary>Reads a record from an already parsed tree, without a way round through text.</summary>
    public T? DeserializeObject<T>(JToken json) => json.ToObject<T>(JsonSerializer.CreateDefault(settings));

    public void PopulateObject<T>(string json, T target)
        where T : class => JsonConvert.PopulateObject(json, target);
}
