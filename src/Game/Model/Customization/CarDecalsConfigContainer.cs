using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>All decal pictures by their names.</summary>
public sealed class CarDecalsConfigContainer
{
    const string Textures = "Textures/Decals/";

    static CarDecalsConfigContainer? _instance;

    public static CarDecalsConfigContainer Instance => _instance ??= FromTextures(
        UiContent.Shared.Sprites.Sizes.Where(static sprite => sprite.Name.StartsWith(Textures, StringComparison.Ordinal)));

    public Dictionary<string, DecalTextureInfo> DecalTextureInfoDictionary { get; } = [];

    /// <param name="textures">Paths with "/" and without extension, and sizes. Of two equal file names the first one counts.</param>
    public static CarDecalsConfigContainer FromTextures(IEnumerable<(string Name, Vector2 Size)> textures)
    {
        var container = new CarDecalsConfigContainer();
        foreach (var (path, size) in textures)
        {
            var parts = path.Split('/');
            container.DecalTextureInfoDictionary.TryAdd(parts[^1], new DecalTextureInfo(parts.Length > 1 ? parts[^2] : "", size));
        }
        return container;
    }
}
