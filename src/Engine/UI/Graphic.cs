using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Something that is drawn in its rectangle. Its quads are made anew only after a change.</summary>
public abstract class Graphic : Component
{
    readonly UiMesh mesh = new();
    Colour colour = Colour.White;
    object? material;
    bool isStale = true;

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual Colour Colour
    {
        get => colour;
        set
        {
            if (colour == value)
                return;
            colour = value;
            isStale |= PaintsQuads;
            MarkChanged();
        }
    }

    public float Alpha { get => Colour.A; set => Colour = Colour.WithAlpha(Math.Clamp(value, 0, 1)); }

    /// <summary>Off: the pointer goes through it.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>Share of its width that a disc in its middle has through which nothing can be seen. No scene is drawn behind that.</summary>
    public float SolidDisc { get; set; }

    /// <summary>Replaces the way in which the pixels are made. Understood by the renderer; none for the usual way.</summary>
    public object? Material
    {
        get => material;
        set
        {
            material = value;
            MarkChanged();
        }
    }

    public abstract ITexture? Texture { get; }
    public virtual UiShading Shading => UiShading.Picture;

    /// <summary>The colour is in some of the quads, and not multiplied into all of them.</summary>
    protected virtual bool PaintsQuads => false;

    /// <summary>Multiplied into the colours of the quads when they are drawn.</summary>
    protected internal virtual Colour Tint => PaintsQuads ? Colour.White.WithAlpha(colour.A) : colour;

    /// <summary>Quads from other textures, drawn after the own ones.</summary>
    internal virtual IReadOnlyList<(ITexture Texture, UiMesh Mesh)> Extras => [];

    protected abstract void BuildMesh(UiMesh mesh);

    /// <summary>True when a point of the own space is on the graphic.</summary>
    public virtual bool Covers(Vector2 localPoint) => RectTransform.Rect.Contains(localPoint);

    /// <summary>Asks for new quads.</summary>
    public void MarkMeshChanged()
    {
        isStale = true;
        MarkChanged();
    }

    /// <summary>Asks only for a new picture of the canvas, with the material as it is now.</summary>
    public void MarkChanged()
    {
        if (IsRunning)
            RectTransform.Canvas?.MarkChanged();
    }

    internal UiMesh Mesh()
    {
        if (!isStale)
            return mesh;
        isStale = false;
        mesh.Clear();
        BuildMesh(mesh);
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is IMeshModifier modifier && Object.Components[i].Enabled)
                modifier.ModifyMesh(mesh);
        return mesh;
    }

    /// <summary>Graphics share a draw call only when this is the same.</summary>
    internal virtual object? MaterialKey => FinalMaterial();

    /// <summary>The material as the components of this object want it.</summary>
    object? FinalMaterial()
    {
        var final = material;
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is IMaterialModifier modifier && Object.Components[i].Enabled)
                final = modifier.GetModifiedMaterial(final);
        return final;
    }

    protected internal override void OnEnable()
    {
        MarkMeshChanged();
        LayoutQueue.Mark(Transform);
    }

    protected internal override void OnDisable()
    {
        RectTransform.Canvas?.MarkChanged();
        LayoutQueue.Mark(Transform);
    }

    protected internal override void OnRectChanged() => MarkMeshChanged();
}

/// <summary>Replaces the material of the graphic on its object.</summary>
public interface IMaterialModifier
{
    object? GetModifiedMaterial(object? material);
}
