namespace Velmora.Engine.Rendering;

/// <summary>
/// A shader of the content, with the switches it is built with. Building happens when something is first drawn with it, or
/// when the renderer is told to prepare it.
/// </summary>
public sealed class Shader
{
    static readonly Dictionary<string, Shader> Known = [];

    /// <summary>Files in content/shaders, without their extensions .vs and .fs.</summary>
    public string Vertex { get; }
    public string Fragment { get; }
    public IReadOnlyList<string> Switches { get; }

    /// <summary>What a renderer has made of it, for high quality and for low.</summary>
    internal readonly object?[] Programs = new object?[2];

    Shader(string vertex, string fragment, string[] switches) => (Vertex, Fragment, Switches) = (vertex, fragment, switches);

    /// <summary>The same names and switches give the same shader.</summary>
    public static Shader Named(string vertex, string fragment, params string[] switches)
    {
        var key = $"{vertex} {fragment} {string.Join(' ', switches)}";
        lock (Known)
            return Known.TryGetValue(key, out var known) ? known : Known[key] = new(vertex, fragment, switches);
    }

    public override string ToString() => Vertex == Fragment ? Vertex : $"{Vertex}+{Fragment}";
}
