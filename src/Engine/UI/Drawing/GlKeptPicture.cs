using System.Numerics;
using Raylib_cs;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Velmora.Engine.UI;

/// <summary>A part of the window as it was last painted, pixel for pixel.</summary>
sealed class GlKeptPicture : IDisposable
{
    readonly PartLook look = new();
    RenderTexture? picture;

    public bool IsPainted { get; private set; }

    /// <summary>Where it lies in the window; nowhere if nothing of it is seen.</summary>
    public Rect Place { get; private set; }

    public uint Texture => ((GlTexture)picture!.DeviceData!).Id;

    /// <summary>Whether the part looks as it did in the last frame, and so is worth keeping.</summary>
    public bool Rests(UiDrawList list, in KeptPart part, in Matrix4x4 toWindow, Vector2 window)
    {
        if (!look.Rests(list, part, toWindow, window))
        {
            IsPainted = false;
            var min = Vector2.Max(Vector2.Transform(part.Bounds.Min, toWindow), Vector2.Zero);
            var max = Vector2.Min(Vector2.Transform(part.Bounds.Max, toWindow), window);
            Place = Rect.FromCorners(new(MathF.Floor(min.X), MathF.Floor(min.Y)), new(MathF.Ceiling(max.X), MathF.Ceiling(max.Y)));
            return false;
        }
        if (!IsPainted)
            return look.IsWhole && Place is { Width: > 0, Height: > 0 };
        look.HoldPictures();
        return true;
    }

    /// <summary>Until it is closed, all is painted into it as if it were the window.</summary>
    public void Open(Vector2 window)
    {
        RenderTexture.Fit(ref picture, Place.Size);
        Platform.Graphics.Renderer.Prepare(picture!);
        Rlgl.EnableFramebuffer(((GlTexture)picture!.DeviceData!).Framebuffer);
        Rlgl.Viewport(-(int)Place.MinX, -(int)Place.MinY, (int)window.X, (int)window.Y);
        Rlgl.ClearColor(0, 0, 0, 0);
        Hosts.OpenGl.ClearAll();
    }

    public void Close(Vector2 window)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)window.X, (int)window.Y);
        IsPainted = true;
    }

    public void Dispose() => picture?.Dispose();
}
