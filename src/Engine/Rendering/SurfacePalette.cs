/*
 * Packs each surface into three vectors, one in each of three arrays, and hands these to its
 * materials as uniforms whenever a slot changes.
 */
using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Up to 28 surfaces that one mesh can have side by side; each corner carries the number of its own.</summary>
public sealed class SurfacePalette(params Material[] materials)
{
    public const int Size = 28;

    static readonly Uniform First = Uniform.Named("palA"), Second = Uniform.Named("palB"), Third = Uniform.Named("palC");

    readonly Vector4[] colours = new Vector4[Size], coats = new Vector4[Size], glows = new Vector4[Size];

    /// <summary>
    /// The slot must be from 0 to 27, or the arrays throw.
    /// </summary>
    public void Set(int slot, in Surface surface)
    {
        var colour = new Vector4(surface.Colour, surface.Metal);
        var coat = new Vector4(surface.Roughness, surface.Coat, surface.Flakes, surface.IsPainted ? 1 : 0);
        var glow = new Vector4(surface.Second, surface.Power);
        // Setting equal values again ends here, so the materials are not marked as changed for
        // nothing.
        if (colours[slot] == colour && coats[slot] == coat && glows[slot] == glow)
            return;
        (colours[slot], coats[slot], glows[slot]) = (colour, coat, glow);
        // One changed slot sets all three arrays whole on each material.
        foreach (var material in materials)
        {
            material.Set(First, colours);
            material.Set(Second, coats);
            material.Set(Third, glows);
            material.MarkChanged();
        }
    }
}
