namespace Velmora.Engine.Rendering;

/// <summary>How new pixels join the picture.</summary>
public enum Blending
{
    /// <summary>They replace what is there.</summary>
    None,

    /// <summary>By their alpha; the picture's own alpha stays.</summary>
    Alpha,

    /// <summary>By their alpha, and what lies behind counts as near: for the panes of things that stay sharp at speed.</summary>
    Glass,

    /// <summary>Their colours are multiplied with their alpha already, and the picture's alpha grows by theirs.</summary>
    Premultiplied,

    /// <summary>Light is added.</summary>
    Add,

    /// <summary>Light is added, and its alpha hides what is there: a flame keeps its colour against a bright sky.</summary>
    Fire,

    /// <summary>What is there becomes brighter by the new colour times its own.</summary>
    Brighten,
}

/// <summary>A shader with its textures and values.</summary>
public sealed class Material(Shader shader) : PropertyBlock
{
    /// <summary>Textures that a shader can read, named texture0 to texture3.</summary>
    public const int TextureCount = 4;

    readonly Texture?[] textures = new Texture?[TextureCount];

    /// <summary>The picture and the place whose light it holds: all parts of a vehicle share both.</summary>
    internal (int View, System.Numerics.Vector3 Place) LitFor;

    public Shader Shader { get; set; } = shader;
    public Blending Blending { get; set; }
    public bool WritesDepth { get; set; } = true;
    public bool TestsDepth { get; set; } = true;

    /// <summary>Shows surfaces from behind too.</summary>
    public bool IsTwoSided { get; set; }

    /// <summary>Takes sun and reflections from the place where it is seen; the second texture is that place.</summary>
    public bool IsLit { get; set; }

    public Texture? Main { get => textures[0]; set => textures[0] = value; }

    public Texture? this[int slot] { get => textures[slot]; set => textures[slot] = value; }

    /// <summary>For a pass that covers its whole target.</summary>
    public static Material ForScreen(string fragment, Blending blending = Blending.None) =>
        new(Shader.Named("screen", fragment)) { TestsDepth = false, WritesDepth = false, IsTwoSided = true, Blending = blending };
}
