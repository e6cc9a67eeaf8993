namespace Velmora.Json;

/// <summary>Turns records into text and back.</summary>
public interface IConverter
{
    /// <summary>Text with line breaks and indentation, for people.</summary>
    string SerializeObject(object? value);

    /// <summary>Text without any white space, for files and the network.</summary>
    string SerializeObjectRaw(object? value);

    T? DeserializeObject<T>(string json);

    /// <summary>Fills the members that the text has; all others keep their values.</summary>
    void PopulateObject<T>(string json, T target)
        where T : class;
}
