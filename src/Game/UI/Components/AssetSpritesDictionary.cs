/*
 * Holds sprite names grouped by the members of an enumeration. The Sprites setter parses the
 * template's pairs into a lookup, and both getters go through Find, which picks a name by its
 * place under the key and asks the UI platform for the sprite.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Sprites by the members of an enumeration. A template writes <c>sprites="Rare=gem Rare=gems Epic=crown"</c>.</summary>
public abstract class AssetSpritesDictionary<TKey> : Component where TKey : struct, Enum
{
    ILookup<TKey, string> _sprites = Array.Empty<string>().ToLookup(static _ => default(TKey));

    public string[] Sprites
    {
        get => [.. _sprites.SelectMany(static names => names.Select(name => $"{names.Key}={name}"))];
        // Exactly one "=" is accepted. ToLookup runs at once, so a bad pair throws here and the
        // former lookup stays.
        set => _sprites = value.Select(static pair => pair.Split('=') is [var key, var name] && Enum.TryParse<TKey>(key, out var member)
                ? (member, name)
                : throw new FormatException($"Expected a member of {typeof(TKey).Name}, \"=\" and a sprite, not \"{pair}\"."))
            .ToLookup(static pair => pair.member, static pair => pair.name);
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public Sprite? GetSpriteByKey(TKey key) => Find(key, 0, $"key '{key}'");
    /// <summary>Nothing in the game uses it today.</summary>
    public Sprite? GetSpriteByKeyAndIndex(TKey key, int index) => Find(key, index, $"key '{key}' and index '{index}'");

    /// <summary>
    /// With "Rare=gem Rare=gems", index 1 of Rare is gems; an unknown key or index gives null.
    /// </summary>
    Sprite? Find(TKey key, int index, string asked)
    {
        var found = _sprites[key].ElementAtOrDefault(index) is { } name ? Platform.Ui.FindSprite(name) : null;
        if (found == null)
            Log.Error($"{Object.Name} Sprite with {asked} was not found.");
        return found;
    }
}
