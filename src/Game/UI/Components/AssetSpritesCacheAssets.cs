using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A list of sprites that a template names, for code to choose from. What is missing is logged and is none.</summary>
public sealed class AssetSpritesCacheAssets : Component
{
    public string[] Sprites { get; set; } = [];

    /// <param name="name">Without its folder, in any case.</param>
    public Sprite? GetSpriteByName(string name)
    {
        var wanted = name.ToLowerInvariant();
        var found = GetSpriteByIndex(Array.FindIndex(Sprites, path => Path.GetFileName(path) == wanted));
        if (found == null)
            Log.Error("Sprite not found: " + wanted);
        return found;
    }

    public Sprite? GetSpriteByIndex(int index) => Sprites.ElementAtOrDefault(index) is { } name ? Platform.Ui.FindSprite(name) : null;
}
