using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Slants the graphic on its object by any angle.</summary>
public sealed class UISkewEffect : Component, IMeshModifier
{
    float _angle;

    /// <summary>Degrees; above 0 the top leans to the right.</summary>
    public float Angle
    {
        get => _angle;
        set
        {
            _angle = value;
            OnEnable();
        }
    }

    public void ModifyMesh(UiMesh mesh)
    {
        var slope = MathF.Tan(float.DegreesToRadians(_angle));
        foreach (ref var corner in mesh.Vertices)
            corner.Position.X += corner.Position.Y * slope;
    }

    protected override void OnEnable() => Get<Graphic>()?.MarkMeshChanged();
    protected override void OnDisable() => OnEnable();
}
