using System.Numerics;
using Raylib_cs;

namespace Velmora.Engine.UI;

/// <summary>An own way to make the pixels of a graphic, for effects that texture and colour cannot give.</summary>
/// <param name="fragmentCode">Reads <c>at</c>, <c>tint</c> and <c>picture</c>, and writes <c>result</c>.</param>
public sealed unsafe class GlMaterial(string fragmentCode)
{
    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<(uint Program, string Name), int> locations = [];

    internal string FragmentCode => fragmentCode;

    /// <summary>Values of the shader's vec4 uniforms.</summary>
    public Vector4 this[string name]
    {
        get => values.GetValueOrDefault(name);
        set => values[name] = value;
    }

    internal void Apply(uint program)
    {
        foreach (var (name, value) in values)
        {
            if (!locations.TryGetValue((program, name), out var location))
                locations[(program, name)] = location = GlPainter.Locate(program, name);
            var copy = value;
            Rlgl.SetUniform(location, &copy, (int)ShaderUniformDataType.Vec4, 1);
        }
    }
}
