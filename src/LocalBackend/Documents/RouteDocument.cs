using System.Text.Json;
using Velmora.Utils;

namespace Drayline.LocalBackend.Documents;

/// <summary>The first thing that a client reads: where everything else is.</summary>
static class RouteDocument
{
    /// <summary>The third label names the region, which takes part in signatures.</summary>
    public const string GraphQlHost = $"game.appsync-api.{Identity.Accounts.Region}.drayline.localhost";

    public const string GraphQlPath = "/graphql";

    /// <summary>Clients put their minor version in the place of "minor".</summary>
    const string FilesFolder = $"https://files.drayline.localhost/{GameVersion.Major}.minor.{GameVersion.Patch}/";

    static readonly string[] Paths = [$"/v{GameVersion.Number}-dev.json", $"/v{GameVersion.Number}-prod.json"];

    public static bool IsAt(string path) => Paths.Contains(path);

    /// <summary>The name of the data file at this path, or null.</summary>
    public static string? DataFileAt(string path) => path.Split('/') is ["", GameVersion.Full, var name] ? name : null;

    public static byte[] Text { get; } = JsonSerializer.SerializeToUtf8Bytes(new
    {
        appsyncHost = GraphQlHost,
        cognitoIdentityPoolId = Identity.IdentityService.Pool,
        appsyncUri = GraphQlPath,
        dataFiles = DataFiles.Names.ToDictionary(name => name, name => FilesFolder + name),
    });
}
