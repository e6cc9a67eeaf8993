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
