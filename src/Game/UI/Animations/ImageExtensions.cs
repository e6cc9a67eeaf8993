using Velmora.Engine.UI;

namespace Velmora.Utils.Extensions;

public static class ImageExtensions
{
    /// <summary>Nothing in the game uses it today.</summary>
    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.Alpha = alpha;
    /// <summary>Nothing in the game uses it today.</summary>
    public static void SetSprite(this Image image, Sprite? sprite) => image.Sprite = sprite;

    /// <summary>Without a sprite nothing is seen, instead of a white rectangle.</summary>
    public static void SetSpriteOrMakeTransparent(this Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Alpha = sprite == null ? 0 : 1;
    }
}
