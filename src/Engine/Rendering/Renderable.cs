using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>A component that can be seen.</summary>
public abstract class Renderable : Component
{
    protected internal override void OnEnable() => Platform.Graphics.Add(this);
    protected internal override void OnDisable() => Platform.Graphics.Remove(this);

    /// <summary>Called for each pass of each picture; draw what belongs there.</summary>
    protected internal abstract void Draw(IRenderer renderer, RenderPass pass, CameraView view);
}
