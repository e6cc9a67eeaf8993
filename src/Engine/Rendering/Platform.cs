using Velmora.Engine.Rendering;

namespace Velmora.Engine;

public static partial class Platform
{
    static SceneGraphics? graphics;

    /// <summary>Cameras, light and what they show. A host without a window has one that only counts.</summary>
    public static SceneGraphics Graphics { get => graphics ??= new SceneGraphics(new CountingRenderer()); set => graphics = value; }
}
