using System.Numerics;

namespace Velmora.Engine.Rendering;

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

    /// <summary>Copies values, always as many, into an array of the block's own, and returns that.</summary>
    internal Vector4[] Copy(Uniform uniform, scoped ReadOnlySpan<Vector4> values)
    {
        if (Find(uniform) is not { } held)
            Store(uniform, held = new Vector4[values.Length]);
        else if (values.SequenceEqual(held))
            return held;
        values.CopyTo(held);
        MarkChanged();
        return held;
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
