namespace Velmora.Engine.Scenes;

/// <summary>A named thing in a scene: a place in the tree, and the components that make it do something.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];
    bool isActiveSelf;

    public SceneObject(string name, Transform? parent = null, bool active = true, Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Object = this;
        if (parent == null)
            JoinScene();
        else
            Transform.SetParent(parent);
        ActiveSelf = active;
    }

    public string Name { get; set; }

    /// <summary>The name by which a template's code finds this object.</summary>
    public string? Id { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>The element of a template that it was made from.</summary>
    internal object? Source { get; init; }
    public int Layer { get; set; }
    public Transform Transform { get; }
    public Scene? Scene { get; private set; }
    public IReadOnlyList<Component> Components => components;
    public bool IsDestroyed { get; private set; }

    /// <summary>Own switch; the object lives only while all its parents are switched on too.</summary>
    public bool ActiveSelf
    {
        get => isActiveSelf;
        set
        {
            if (isActiveSelf == value || IsDestroyed)
                return;
            isActiveSelf = value;
            RefreshActive();
        }
    }

    public bool IsActive { get; private set; }

    /// <summary>Survives when the scenes are replaced.</summary>
    public bool IsKept { get; set; }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public void Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        if (IsActive)
            component.Activate();
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T match)
                return match;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>On this object or below it.</summary>
    public T? GetBelow<T>(bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !IsActive)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
            if (child.Object.GetBelow<T>(alsoInactive) is { } found)
                return found;
        return null;
    }

    public List<T> GetAllBelow<T>(bool alsoInactive = false, List<T>? into = null) where T : class
    {
        into ??= [];
        if (!alsoInactive && !IsActive)
            return into;
        foreach (var component in components)
            if (component is T match)
                into.Add(match);
        foreach (var child in Transform.Children)
            child.Object.GetAllBelow(alsoInactive, into);
        return into;
    }

    /// <summary>On this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Transform? at = Transform; at != null; at = at.Parent)
            if (at.Object.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first object of that name below this one, searched in depth.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in Transform.Children)
            if (child.Object.Name == name)
                return child.Object;
            else if (child.Object.Find(name) is { } found)
                return found;
        return null;
    }

    /// <summary>Destroys the object and all below it when the frame ends.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            Platform.World.DestroyLater(this);
    }

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        ActiveSelf = false;
        while (Transform.Children.Count > 0)
            Transform.Children[^1].Object.DestroyNow();
        IsDestroyed = true;
        foreach (var component in components)
            component.Destroyed();
        Transform.Detach();
    }

    internal void JoinScene()
    {
        Scene = Platform.World.SceneForNewObjects;
        Scene?.Add(this);
    }

    internal void LeaveScene()
    {
        Scene?.Remove(this);
        Scene = null;
    }

    /// <summary>Moves a root object, with all below it, into another scene.</summary>
    public void MoveTo(Scene scene)
    {
        if (Transform.Parent != null)
            throw new InvalidOperationException($"{Name} has a parent; only root objects belong to a scene.");
        LeaveScene();
        Scene = scene;
        scene.Add(this);
    }

    internal void ParentChanged()
    {
        RefreshActive();
        TellParentChanged();
    }

    void TellParentChanged()
    {
        foreach (var component in components.ToArray())
            component.TellParentChanged();
        foreach (var child in Transform.Children.ToArray())
            child.Object.TellParentChanged();
    }

    void RefreshActive()
    {
        var active = isActiveSelf && Transform.Parent?.Object.IsActive != false;
        if (active == IsActive)
            return;
        IsActive = active;
        Transform.OnActiveChanged();

        // A callback may switch the object again or change its components and children: what it leaves behind counts.
        for (var i = 0; i < components.Count && IsActive == active; i++)
            if (active)
                components[i].Activate();
            else
                components[i].Deactivate();
        for (var i = 0; i < Transform.Children.Count && IsActive == active; i++)
            Transform.Children[i].Object.RefreshActive();
    }

    public override string ToString() => Name;
}

public static class Liveness
{
    /// <summary>True for what exists and was not destroyed: a destroyed object counts as none.</summary>
    public static bool Alive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? target) =>
        target is { IsDestroyed: false };

    public static bool Alive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? target) =>
        target is { Object.IsDestroyed: false };
}
