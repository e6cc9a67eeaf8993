using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>An input of shaders, known by its name. Shaders that do not have it ignore it.</summary>
public readonly struct Uniform : IEquatable<Uniform>
{
    static readonly Dictionary<string, Uniform> Known = [];
    static readonly List<Uniform> All = [];

    internal readonly int Index;
    internal readonly string Name;

    /// <summary>Parts of one value, 1 to 4; arrays always have 4.</summary>
    internal readonly int Parts;

    Uniform(int index, string name, int parts) => (Index, Name, Parts) = (index, name, parts);

    internal static int Count => All.Count;

    public static Uniform Named(string name, int parts = 4)
    {
        lock (Known)
        {
            if (Known.TryGetValue(name, out var known))
                return known.Parts == parts ? known
                    : throw new ArgumentException($"The shader input {name} has {known.Parts} parts, not {parts}.");
            var made = new Uniform(All.Count, name, parts);
            All.Add(made);
            return Known[name] = made;
        }
    }

    public bool Equals(Uniform other) => Index == other.Index;
    public override bool Equals(object? other) => other is Uniform uniform && Equals(uniform);
    public override int GetHashCode() => Index;
    public override string ToString() => Name;
}

/// <summary>Values for shaders. Setting one again replaces it and costs no memory.</summary>
public class PropertyBlock
{
    internal readonly List<(Uniform Uniform, Vector4[] Value)> Values = [];

    static int versions;

    /// <summary>Another one after each change, and never that of another block.</summary>
    internal int Version { get; private set; } = Interlocked.Increment(ref versions);

    public void Set(Uniform uniform, float value) => Set(uniform, new Vector4(value, 0, 0, 0));
    public void Set(Uniform uniform, Vector2 value) => Set(uniform, new Vector4(value, 0, 0));
    public void Set(Uniform uniform, Vector3 value) => Set(uniform, new Vector4(value, 0));

    public void Set(Uniform uniform, in Vector4 value)
    {
        var held = Find(uniform);
        if (held is not { Length: 1 })
            Store(uniform, held = new Vector4[1]);
        else if (held[0] == value)
            return;
        held[0] = value;
        MarkChanged();
    }

    /// <summary>The array is kept, not copied; call <see cref="MarkChanged"/> after writing into it.</summary>
    public void Set(Uniform uniform, Vector4[] values)
    {
        if (Find(uniform) == values)
            return;
        Store(uniform, values);
        MarkChanged();
    }

    public Vector4 Get(Uniform uniform) => Find(uniform)?[0] ?? default;
    public bool Has(Uniform uniform) => Find(uniform) != null;

    public void Clear()
    {
        if (Values.Count == 0)
            return;
        Values.Clear();
        MarkChanged();
    }

    public void MarkChanged() => Version = Interlocked.Increment(ref versions);

    Vector4[]? Find(Uniform uniform)
    {
        for (var i = 0; i < Values.Count; i++)
            if (Values[i].Uniform.Index == uniform.Index)
                return Values[i].Value;
        return null;
    }

    void Store(Uniform uniform, Vector4[] value)
    {
        for (var i = 0; i < Values.Count; i++)
            if (Values[i].Uniform.Index == uniform.Index)
            {
                Values[i] = (uniform, value);
                return;
            }
        Values.Add((uniform, value));
    }
}
