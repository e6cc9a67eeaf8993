using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Json;

/// <summary>Reads documents member by member. Nodes travel as opaque handles, so callers never see the types of the JSON library.</summary>
public interface IDocumentParser
{
    bool TryParse(string text, out object? root);

    /// <summary>False when the member is missing or no boolean; the next two likewise give 0 and the empty text.</summary>
    bool GetBool(object node, string name);
    int GetInt(object node, string name);
    string GetString(object node, string name);

    object? GetObject(object node, string name);
    object? GetValue(object node, string name);

    /// <summary>Empty when the member is missing or no array.</summary>
    List<object> GetArrayAsList(object node, string name);
    object GetArrayAsObject(object node, string name);

    object CreateObject();
    void SetValue(object node, string key, object? value);
}

public sealed class JsonParser : IDocumentParser
{
    static readonly ILogger _logger = LoggingService.GetLogger<JsonParser>();

    public bool TryParse(string text, out object? root)
    {
        try
        {
            // A text that looks like a date stays a text.
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            root = JToken.ReadFrom(reader);
            // Complains about whatever follows the document.
            while (reader.Read())
            {
            }
            return true;
        }
        catch (JsonException e)
        {
            _logger.LogWarning(e.Message);
            root = null;
            return false;
        }
    }

    public bool GetBool(object node, string name) => Member(node, name) is { Type: JTokenType.Boolean } value && (bool)value;

    public int GetInt(object node, string name) => Member(node, name) is { Type: JTokenType.Integer } value ? (int)value : 0;

    public string GetString(object node, string name) => Member(node, name) is { Type: JTokenType.String } value ? (string)value! : "";

    public object? GetObject(object node, string name) => Member(node, name) as JObject;

    public object? GetValue(object node, string name) => Member(node, name);

    public List<object> GetArrayAsList(object node, string name) => [.. Member(node, name) as JArray ?? []];

    public object GetArrayAsObject(object node, string name) => Member(node, name) as JArray ?? [];

    public object CreateObject() => new JObject();

    public void SetValue(object node, string key, object? value) => ((JObject)node)[key] = value is null ? null : JToken.FromObject(value);

    static JToken? Member(object node, string name) => ((JObject)node)[name];
}

public static class JsonInfoGetter
{
    static readonly ILogger _logger = LoggingService.GetLogger<JsonParser>();
    static readonly JsonParser _parser = new();

    /// <summary>Reads one text out of an object. False when the document is damaged or no object.</summary>
    public static bool TryGetString(string json, string name, out string text)
    {
        text = "";
        if (!_parser.TryParse(json, out var root))
            return false;
        try
        {
            text = _parser.GetString(root!, name);
            return true;
        }
        catch (InvalidCastException e)
        {
            _logger.LogWarning(e.Message);
            return false;
        }
    }
}
