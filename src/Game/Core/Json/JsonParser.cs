/*
 * Wraps Newtonsoft's token tree behind plain object handles. TryParse makes the root handle, and
 * the member methods cast a handle back to JObject, so one that holds an array or a number makes
 * them throw InvalidCastException. A missing or mistyped member is no error: the typed getters
 * answer it with their fallback.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Json;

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

    /// <summary>
    /// Only integer tokens count: 2 gives 2, while 2.0 is a float token and gives 0.
    /// </summary>
    public int GetInt(object node, string name) => Member(node, name) is { Type: JTokenType.Integer } value ? (int)value : 0;

    public string GetString(object node, string name) => Member(node, name) is { Type: JTokenType.String } value ? (string)value! : "";

    public object? GetObject(object node, string name) => Member(node, name) as JObject;

    /// <summary>
    /// A member that holds a JSON null comes back as a token, not as null.
    /// </summary>
    public object? GetValue(object node, string name) => Member(node, name);

    public List<object> GetArrayAsList(object node, string name) => [.. Member(node, name) as JArray ?? []];

    public object GetArrayAsObject(object node, string name) => Member(node, name) as JArray ?? [];

    public object CreateObject() => new JObject();

    /// <summary>
    /// Null is stored as a JSON null, so the key stays present.
    /// </summary>
    public void SetValue(object node, string key, object? value) => ((JObject)node)[key] = value is null ? null : JToken.FromObject(value);

    static JToken? Member(object node, string name) => ((JObject)node)[name];
}
