namespace Drayline.Debugging;

/// <summary>Finds leaks: components that were destroyed and that somebody still holds.</summary>
public sealed class ComponentReferenceManager
{
    readonly List<(string Description, WeakReference<Component> Reference)> _refs = [];

    public static ComponentReferenceManager Instance { get; } = new();

    public static string GetObjectPath(Component component) => PathOf(component.Transform);

    /// <summary>Nothing in the game uses it today.</summary>
    public void AddRef(Component component) => _refs.Add(($"{_refs.Count} {component.GetType().Name} {GetObjectPath(component)}", new(component)));

    /// <summary>Nothing in the game uses it today.</summary>
    public void PrintLog()
    {
        GC.Collect();
        Log.Error("Objects destroyed but still referenced:");
        foreach (var (description, reference) in _refs)
            if (reference.TryGetTarget(out var component) && !component.Alive())
                Log.Error($"Component attached game object is null {description}");
    }

    static string PathOf(Transform? at) => at is null ? "" : $"{PathOf(at.Parent)}/{at.Object.Name}";
}
