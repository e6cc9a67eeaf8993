using System.Text.Json;

namespace Velmora.Engine.Resources;

/// <summary>Reads a file of the content so that a fault in it tells the file, the line where that is known, and what was expected.</summary>
public static class ContentFile
{
    /// <exception cref="InvalidDataException">The file is there, but of no use.</exception>
    public static T Read<T>(string file, Func<byte[], T> read)
    {
        var bytes = File.ReadAllBytes(file);
        try
        {
            return read(bytes);
        }
        catch (JsonException error)
        {
            // The reader counts from 0, and repeats that at the end of its message.
            var problem = error.Message.Split(" LineNumber:")[0];
            throw new InvalidDataException($"{file}, line {error.LineNumber + 1}: expected JSON. {problem}", error);
        }
        catch (Exception error) when (error is InvalidDataException or FormatException or InvalidOperationException or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"{file}: {error.Message}", error);
        }
        catch (Exception error)
        {
            // A library's own words are for the log.
            throw new InvalidDataException($"{file}: expected a whole file.", error);
        }
    }

    /// <summary>Whether a file of the content is at fault, which the message then names. What comes from elsewhere has errors of the same types.</summary>
    public static bool IsAtFault(Exception error) => error is FileNotFoundException or DirectoryNotFoundException
        || error is InvalidDataException or FormatException
            && (error.Message.StartsWith("content/", StringComparison.Ordinal) || error.Message.StartsWith(Platform.Content.Folder, StringComparison.Ordinal));

    /// <inheritdoc cref="Read"/>
    public static void ReadJson(string file, Action<JsonElement> read) => Read(file, bytes =>
    {
        using var document = JsonDocument.Parse(bytes);
        read(document.RootElement);
        return true;
    });

    /// <summary>A member that has to be there.</summary>
    /// <param name="owner">What the object is called in the message.</param>
    public static JsonElement Needed(this JsonElement item, string member, string owner) =>
        item.ValueKind == JsonValueKind.Object && item.TryGetProperty(member, out var value)
            ? value
            : throw new FormatException($"expected \"{member}\" in {owner}.");
}
