/*
 * Builds each scene from a template, lets its components read what they need, then adds it to the
 * loaded list and switches its objects on. The active scene is held by the world alone, so
 * building can redirect new objects for a moment. One lasting scene stays in the list throughout
 * and takes in kept objects when their own scene goes.
 */
using Velmora.Engine.Scenes.Templates;

namespace Velmora.Engine.Scenes;

/// <summary>Loads scenes from <c>content/scenes</c>, beside each other or one in place of all.</summary>
public sealed class SceneLoader : IScenes
{
    const string Folder = "scenes/";

    /// <summary>Share of the progress that the building of the objects takes; the rest is what they read.</summary>
    const float Building = 0.1f;

    readonly SceneWorld world;
    readonly TemplateFiles templates;
    readonly List<Scene> loaded = [];

    /// <summary>Holds what survives when all other scenes go, and is there from the beginning.</summary>
    readonly Scene lasting = new("Lasting");

    public SceneLoader(SceneWorld world, TemplateFiles templates)
    {
        this.world = world;
        this.templates = templates;
        loaded.Add(lasting);
        Active = lasting;
    }

    public IReadOnlyList<Scene> Loaded => loaded;

    public Scene Active
    {
        get => world.SceneForNewObjects!;
        set => world.SceneForNewObjects = loaded.Contains(value)
            ? value
            : throw new InvalidOperationException($"The scene {value.Name} is not loaded.");
    }

    public event Action<Scene>? SceneLoaded;

    public bool IsLoaded(string name) => loaded.Exists(scene => scene.Name == name);

    public async Task<Scene> Load(string name, SceneLoad mode = SceneLoad.Additive, IProgress<float>? progress = null)
    {
        // Checked before anything is removed, so a wrong name leaves the loaded scenes as they
        // were.
        if (!templates.Exists(Folder + name))
            throw new FileNotFoundException($"The content has no {Folder}{name}.xml.");
        if (mode == SceneLoad.Alone)
            foreach (var other in loaded.ToArray())
                if (other != lasting)
                    Remove(other);

        progress?.Report(0);
        var scene = new Scene(name);
        var objects = Build(scene);
        progress?.Report(Building);
        await Platform.Loop.NextFrame();
        var readers = objects.SelectMany(static made => made.GetAllBelow<ILoaded>(alsoInactive: true)).ToList();
        // Readers run one after another. With four, the second starts at 0.1 + 0.9 * 1 / 4 = 0.325
        // and spans 0.225, so its half reports 0.4375.
        for (var i = 0; i < readers.Count; i++)
            await readers[i].Load(new Share(progress, Building + (1 - Building) * i / readers.Count, (1 - Building) / readers.Count));

        // Listed before it becomes active, as the setter refuses unlisted scenes; active before
        // its objects wake, so that parentless objects made while waking join it.
        loaded.Add(scene);
        if (mode == SceneLoad.Alone)
            Active = scene;
        foreach (var made in objects)
            made.ActiveSelf = true;
        progress?.Report(1);
        SceneLoaded?.Invoke(scene);
        return scene;
    }

    List<SceneObject> Build(Scene scene)
    {
        var before = world.SceneForNewObjects;
        // Set past Active, whose check would fail: the scene is not listed yet.
        world.SceneForNewObjects = scene;
        try
        {
            return templates.CreateAll(Folder + scene.Name);
        }
        catch
        {
            // Clears away the roots that had already joined the scene when building failed.
            scene.Destroy();
            throw;
        }
        finally
        {
            world.SceneForNewObjects = before;
        }
    }

    public async Task Unload(string name, IProgress<float>? progress = null)
    {
        if (loaded.Find(scene => scene.Name == name) is not { } scene || scene == lasting)
            throw new InvalidOperationException($"The scene {name} is not loaded.");
        progress?.Report(0);
        Remove(scene);
        await Platform.Loop.NextFrame();
        progress?.Report(1);
    }

    void Remove(Scene scene)
    {
        // Kept roots must leave before the scene is destroyed; the copy is needed because MoveTo
        // changes Roots.
        foreach (var root in scene.Roots.ToArray())
            if (root.IsKept)
                root.MoveTo(lasting);
        loaded.Remove(scene);
        // The list still holds at least the lasting scene, so a last entry exists.
        if (world.SceneForNewObjects == scene)
            Active = loaded[^1];
        scene.Destroy();
    }

    /// <summary>One part's progress as a share of the whole.</summary>
    sealed class Share(IProgress<float>? whole, float start, float length) : IProgress<float>
    {
        public void Report(float value) => whole?.Report(start + length * Math.Clamp(value, 0, 1));
    }
}
