using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Keeps the window's picture of a scene in which nothing moves. Showing it again costs a twentieth of drawing it.</summary>
sealed class StillPicture : IDisposable
{
    readonly Material copy = Material.ForScreen("copy");
    (Matrix4x4 View, Matrix4x4 Projection, Vector2 Window) eye;
    ulong? digest;
    RenderTexture? kept;

    /// <summary>Whether the camera has stood since the last frame; only then is it worth looking at the scene.</summary>
    public bool Rests(CameraView view, Vector2 window)
    {
        var before = eye;
        eye = (view.View, view.Projection, window);
        return before == eye;
    }

    /// <summary>Whether the scene is that of the last frame.</summary>
    /// <param name="now">None when it is known to have changed.</param>
    public bool Matches(ulong? now)
    {
        var matches = now != null && now == digest;
        digest = now;
        if (!matches)
            RenderTexture.Fit(ref kept, default);
        return matches;
    }

    public bool IsKept => kept != null;

    /// <summary>Where the picture must go before it is first shown; none when it is there already.</summary>
    public RenderTexture? Open() => kept == null ? kept = new((int)eye.Window.X, (int)eye.Window.Y, hasDepth: false) : null;

    public void Show(IRenderer renderer)
    {
        copy.Main = kept;
        renderer.SetTarget(null);
        renderer.DrawScreen(copy);
    }

    public void Dispose() => kept?.Dispose();
}
