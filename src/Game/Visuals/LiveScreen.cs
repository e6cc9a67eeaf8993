using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>A big screen that shows what the race's camera sees. Where no such picture is to be had, the poster behind it stays.</summary>
public sealed class LiveScreen : Component
{
    // Metres beyond which nobody can tell that the picture stands still.
    const float LiveRange = 250;

    readonly RenderTexture _picture = new(384, 216, hasDepth: false) { Wrap = TextureWrap.Clamp };
    SpriteRenderer _screen = null!;

    protected override void OnWake()
    {
        _screen = Object.Add<SpriteRenderer>();
        // Close on the trucks, which leaves most of the screen itself out. A little darker, so that its echoes die away.
        (_screen.Texture, _screen.Part, _screen.Dots) = (_picture, new(0.14f, 0.1f, 0.72f, 0.6f), new Vector2(176, 82));
        (_screen.Colour, _screen.Enabled) = (new(0.95f, 0.95f, 1), false);
    }

    protected override void OnLateUpdate()
    {
        if (Platform.Graphics.MainCamera is not { } camera || !camera.Transform.IsBelow(Transform.Parent!))
            return;
        var feed = camera.Object.GetOrAdd<DraylineAdditionalCameraData>();
        feed.BlitRenderTexture = _picture;
        feed.Enabled = Vector3.Distance(camera.Transform.Position, Transform.Position) < LiveRange;
        _screen.Enabled = feed.HasPicture;
    }

    protected override void OnDestroy() => _picture.Dispose();
}
