using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.UI;

/// <summary>
/// A corner of a quad. In a finished list the colour is multiplied with its alpha. Letters also carry where their edge lies in
/// the distance field, how soft it is, and how many pixels the field's values span. For
/// pictures the softness shifts the choice among their smaller copies, below 0 to sharper ones.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public float Edge, Softness, Range;
    public uint Colour;

    /// <summary>Before or behind the canvas' plane; seen only on a canvas in the world.</summary>
    public float Depth;

    public const int Size = 36;
}

/// <summary>Changes the quads of the graphic on its object after they were made.</summary>
public interface IMeshModifier
{
    void ModifyMesh(UiMesh mesh);
}
