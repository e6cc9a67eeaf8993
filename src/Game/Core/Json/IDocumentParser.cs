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
