/*
 * Builds a shader from its two sources, ties its samplers to texture slots and remembers where its
 * uniforms lie. Set hands over a block of values, looking up each place through Find, which asks
 * the driver once per uniform. Values go to whichever shader is enabled, so this one must be
 * enabled before Set.
 */
using System.Numerics;
using Raylib_cs;

namespace Velmora.Engine.Rendering;

/// <summary>A shader as the driver has built it, and what was last handed to it.</summary>
sealed unsafe class GlProgram
{
    readonly string name;
    /// <summary>
    /// By Uniform.Index: -2 has not been asked yet, -1 is not in the shader, and 0 or more is the
    /// place.
    /// </summary>
    int[] locations = [];

    public GlProgram(string vertex, string fragment, string name, string[] samplers)
    {
        this.name = name;
        using var vs = new Utf8Text(vertex);
        using var fs = new Utf8Text(fragment);
        Id = Rlgl.LoadShaderCode(vs.Pointer, fs.Pointer);
        // The graphics library answers a failed build with its default shader, so a check for 0
        // alone would miss it.
        if (Id == 0 || Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader {name} does not build on this graphics driver. The log has its message.");
        ReadsTexture = new bool[samplers.Length];
        Rlgl.EnableShader(Id);
        // A sampler's position in the list becomes its texture slot. One that the shader does not
        // use has no place, and ReadsTexture stays false for it.
        for (var slot = 0; slot < samplers.Length; slot++)
        {
            var location = Locate(samplers[slot]);
            ReadsTexture[slot] = location >= 0;
            if (location >= 0)
                Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
        }
    }

    public uint Id { get; }
    public bool[] ReadsTexture { get; }
    public int ViewNumber = -1, GlobalsVersion = -1, MaterialVersion = -1, BlockVersion = -1;

    int Locate(string uniform)
    {
        using var text = new Utf8Text(uniform);
        return Rlgl.GetLocationUniform(Id, text.Pointer);
    }

    public int Find(Uniform uniform)
    {
        const int unknown = -2;
        if (uniform.Index >= locations.Length)
        {
            // Uniforms can be named after this shader was built, so the table grows on demand. It
            // is filled with unknown first and the old answers are copied over that; the other way
            // round they would be lost.
            var more = new int[Math.Max(Uniform.Count, 32)];
            Array.Fill(more, unknown);
            locations.CopyTo(more, 0);
            locations = more;
        }
        ref var location = ref locations[uniform.Index];
        return location == unknown ? location = Locate(uniform.Name) : location;
    }

    public void Set(PropertyBlock block)
    {
        foreach (var (uniform, value) in block.Values)
        {
            var location = Find(uniform);
            if (location < 0)
                continue;
            var type = uniform.Parts switch
            {
                1 => ShaderUniformDataType.Float,
                2 => ShaderUniformDataType.Vec2,
                3 => ShaderUniformDataType.Vec3,
                _ => ShaderUniformDataType.Vec4,
            };
            fixed (Vector4* data = value)
                Rlgl.SetUniform(location, data, (int)type, value.Length);
        }
    }

    public override string ToString() => name;
}
