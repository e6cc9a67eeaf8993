using System.Text.Json;
using Velmora.Engine.Resources;

namespace Velmora.Services.Analytics;

/// <summary>
/// The game's keys at outside services. Whoever connects one writes them into <c>content/config/services.json</c>; the stand-ins need none.
/// </summary>
public sealed class ServiceKeys
{
    public string AttributionKey { get; init; } = "";
    public string PublisherAppId { get; init; } = "";
    public string PublisherSecret { get; init; } = "";
    public string PublisherTrackerId { get; init; } = "";
    public string VideoKey { get; init; } = "";

    public static ServiceKeys Read() => Platform.Content.Find("config/services", ".json") is { } file
        ? ContentFile.Read(file, static bytes => JsonSerializer.Deserialize<ServiceKeys>(bytes)) ?? new()
        : new();
}
