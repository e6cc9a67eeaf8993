namespace Drayline.Visuals;

/// <summary>Shows one of several sets of objects: that of the level which all groups of its type share.</summary>
/// <typeparam name="T">The group's own type.</typeparam>
public abstract class AbstractSceneObjectLODGroup<T> : Component
    where T : AbstractSceneObjectLODGroup<T>
{
    readonly List<SceneObjectLOD> _lods = [];
    IDisposable? _following;

    public static Value<uint> LODLevel { get; } = new(0);

    /// <summary>The finest first. An object may belong to several.</summary>
    public IReadOnlyList<SceneObjectLOD> Levels { get => _lods; init => _lods = [.. value]; }

    protected override void OnWake() => _following = LODLevel.Subscribe(_SetLODLevel);

    protected override void OnDestroy() => _following?.Dispose();

    /// <param name="lodLevel">A group without that level shows its last one.</param>
    protected virtual void _SetLODLevel(uint lodLevel)
    {
        if (_lods.Count == 0)
            return;
        var shown = _lods[(int)Math.Min(lodLevel, _lods.Count - 1)];
        foreach (var other in _lods.Where(level => level != shown).SelectMany(static level => level.SceneObjects))
            if (!shown.Contains(other))
                other.ActiveSelf = false;
        foreach (var sceneObject in shown.SceneObjects)
            sceneObject.ActiveSelf = true;
    }
}
