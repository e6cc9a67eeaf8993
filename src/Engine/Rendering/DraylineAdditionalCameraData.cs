using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>Beside the window's camera: copies its picture into a texture, which the scene can show one frame later.</summary>
public sealed class DraylineAdditionalCameraData : Component
{
    public RenderTexture? BlitRenderTexture { get; set; }

    /// <summary>False where the camera draws straight into the window: a picture made apart only for this would cost too much.</summary>
    public bool HasPicture { get; private set; }

    internal void Blit(IRenderer renderer, RenderTexture? picture, Material copy)
    {
        HasPicture = picture != null && BlitRenderTexture is { IsAlive: true };
        if (!HasPicture || !Enabled)
            return;
        copy.Main = picture;
        renderer.SetTarget(BlitRenderTexture);
        renderer.DrawScreen(copy);
    }
}
