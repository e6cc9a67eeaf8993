using Drayline.Customization;
using Drayline.UI;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>
/// The one place through which the game loads what no scene holds. Names may come from the server or from other players: they
/// are looked up in the index of the content and never joined to a path of the disk.
/// </summary>
public static class ResourceManager
{
    const string Windows = "windows/", Decals = "sprites/png/Textures/Decals/";

    static readonly PerHost<Dictionary<string, string>> _carNameReplacements = new(static () => []);

    /// <summary>Truck templates that are loaded in place of others. Only the console fills it.</summary>
    public static Dictionary<string, string> CarNameReplacementDictionary => _carNameReplacements.Value;

    /// <summary>A new window from the template of its type's name, switched off.</summary>
    /// <remarks>A window that cannot be made would leave the player before a screen without buttons, so the game ends and says why.</remarks>
    public static SceneObject LoadWindow(string name, Transform parent)
    {
        try
        {
            return Platform.Templates.Create(Windows + name, parent);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            Platform.Application.Fail(error);
            throw;
        }
    }

    public static void UnloadWindow(Window? window) => window?.Object.Destroy();

    /// <summary>A place for a truck, still empty.</summary>
    public static T CreateCarView<T>(Transform? parent) where T : AbstractCarView, new() => new SceneObject(typeof(T).Name, parent).Add<T>();

    /// <summary>At once, not at the end of the frame.</summary>
    public static void DestroyCar(AbstractCarView? car) => car?.Object.DestroyNow();

    /// <summary>A new texture for the caller to dispose, its colours multiplied with their alpha. Any thread may ask.</summary>
    /// <returns>None for an id that no decal has, and for a file that is damaged.</returns>
    public static Texture? LoadDecalTexture2D(string? decalTextureID) =>
        LoadDecal(decalTextureID) is { } pixels ? new(pixels) { Wrap = TextureWrap.Clamp } : null;

    /// <summary>The same before it is a texture.</summary>
    public static Pixels? LoadDecal(string? decalTextureID)
    {
        if (decalTextureID is null || !CarDecalsConfigContainer.Instance.DecalTextureInfoDictionary.TryGetValue(decalTextureID, out var decal))
            return null;
        try
        {
            return PictureFiles.Load(Platform.Content, $"{Decals}{decal.CategoryId}/{decalTextureID}").WithAlpha().Premultiply();
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Error(error, $"The decal {decalTextureID} is left out");
            return null;
        }
    }

    public static Texture? LoadTexture(string resourcePath) => Platform.Resources.Load<Texture>(resourcePath);
}
