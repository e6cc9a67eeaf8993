namespace Velmora.Json;

public static class JsonInfoGetter
{
    static readonly ILogger _logger = LoggingService.GetLogger<JsonParser>();
    static readonly JsonParser _parser = new();

    /// <summary>
    /// Reads one text out of an object. False when the document is damaged or no object.
    /// Nothing in the game uses it today.
    /// </summary>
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
