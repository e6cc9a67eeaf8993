/*
 * Shows a sequence of models as child views of a container. The static class does it once: it
 * copies the first child where views are lacking, binds each model to the view at its place and
 * hides the surplus. The generic class goes on from there: it lays the present models, then
 * follows the list's events, keeping Links and the views in the list's order. Its Append methods
 * copy a given template and destroy each removed view, while its Update methods reuse children and
 * keep the last view, hidden, for copying. A map is first turned into a list of its values.
 */
namespace Drayline.UI;

/// <summary>Lays models over the children of a container: the first child is the template, what is too much is switched off.</summary>
public static class CollectionInstantiator
{
    /// <summary>
    /// The generic class sets this around some calls of the connector, which can read it there;
    /// outside them it is None.
    /// </summary>
    public enum ReactiveModifyState
    {
        None,
        Add,
        Replace,
    }

    /// <summary>New copies of the template under the container, switched on.</summary>
    public static TV[] Generate<TV>(Transform container, TV template, int count) where TV : Component
    {
        var views = new TV[count];
        for (var i = 0; i < count; i++)
        {
            views[i] = Template.Copy(template, container);
            views[i].Object.Name += i;
            views[i].Object.ActiveSelf = true;
        }
        return views;
    }

    public static TV[] Append<TV, TM>(Transform container, TV template, IEnumerable<TM> models, Action<TV, TM> connector)
        where TV : Component
    {
        // Read into an array once, because the count is needed before the first view is made.
        TM[] all = [.. models];
        var views = Generate(container, template, all.Length);
        for (var i = 0; i < views.Length; i++)
            connector(views[i], all[i]);
        return views;
    }

    /// <summary>Shows the models in the container's children and makes new ones where they do not suffice.</summary>
    public static TV[] Update<TV, TM>(Transform container, IEnumerable<TM> models, Action<TV, TM>? connector = null) where TV : Component
    {
        ThrowIfEmpty(container);
        TM[] all = [.. models];
        // With 2 children and 5 models, 3 copies of the first child are made, so the children
        // suffice when they are collected below.
        if (container.Children.Count < all.Length)
            Generate(container, View<TV>(container.Children[0]), all.Length - container.Children.Count);
        return Connect([.. container.Children.Select(View<TV>)], all, connector);
    }

    /// <summary>Shows the models in views that are there already.</summary>
    public static TV[] Update<TV, TM>(IReadOnlyList<TV> fixViews, IEnumerable<TM> models, Action<TV, TM>? connector = null)
        where TV : Component
    {
        if (fixViews.Count == 0)
            throw new ArgumentException("Container is empty. Need at least one child element.");
        TM[] all = [.. models];
        // These views come without a container to copy into, so too few of them is an error and
        // not a reason to make more.
        if (fixViews.Count < all.Length)
            throw new ArgumentException("Container have small elements.", nameof(fixViews));
        return Connect(fixViews, all, connector);
    }

    internal static void ThrowIfEmpty(Transform container)
    {
        if (container.Children.Count == 0)
            throw new ArgumentException($"Container {container.Object.Name} is empty. Need at least one child element.");
    }

    internal static TV View<TV>(Transform child) where TV : Component =>
        child.Object.Get<TV>() ?? throw new InvalidOperationException($"{child.Object.Name} has no {typeof(TV).Name}.");

    /// <summary>
    /// Pairs views and models by index and returns only the views in use. Callers make sure that
    /// there are at least as many views as models; with no models all views are hidden and the
    /// result is empty.
    /// </summary>
    static TV[] Connect<TV, TM>(IReadOnlyList<TV> views, TM[] models, Action<TV, TM>? connector) where TV : Component
    {
        for (var i = models.Length; i < views.Count; i++)
            views[i].Object.ActiveSelf = false;
        for (var i = 0; i < models.Length; i++)
        {
            // Switched on before the connector runs, so the connector may switch the view off
            // again.
            views[i].Object.ActiveSelf = true;
            connector?.Invoke(views[i], models[i]);
        }
        return [.. views.Take(models.Length)];
    }
}

/// <summary>Keeps child views in step with a list that changes. The connector binds a view and gives back what ends the binding.</summary>
public sealed class CollectionInstantiator<TV, TM> : IDisposable where TV : Component
{
    /// <summary>
    /// Holds the bindings as well as the subscriptions to the source. Once disposed it disposes at
    /// once whatever is added, so an instance cannot be used again after Dispose or Clear.
    /// </summary>
    readonly CompositeDisposable _disposables = [];

    /// <summary>One for each model, in the order of the list.</summary>
    public List<Link> Links { get; } = [];

    /// <summary>Why the connector is called.</summary>
    public CollectionInstantiator.ReactiveModifyState ModifyState { get; private set; }

    /// <summary>
    /// Ties a view to the model it shows. Disposing it ends the binding only; the view is left to
    /// the caller.
    /// </summary>
    public sealed class Link(TV view, TM model, IDisposable binding) : IDisposable
    {
        public TV View { get; } = view;
        public TM Model { get; } = model;
        public void Dispose() => binding.Dispose();
    }

    /// <summary>A new copy of the template for each model, now and later.</summary>
    public void AppendAndSubscribeReactive(
        Transform container, TV template, IReadOnlyReactiveList<TM> models, Func<TV, TM, IDisposable> connector)
    {
        Append(container, template, models, connector);
        Follow(models, connector, add: model => CreateAndAddLink(container, template, model, connector), remove: RemoveLink);
    }

    /// <summary>Uses the container's children first, and copies the first of them when more are needed.</summary>
    public void UpdateAndSubscribeReactive(Transform container, IReadOnlyReactiveList<TM> models, Func<TV, TM, IDisposable> connector)
    {
        // The first child serves as the template, now and for models that are added later, so the
        // container must never be without one.
        CollectionInstantiator.ThrowIfEmpty(container);
        foreach (var model in models)
            ReuseAndAddLink(container, model, connector);
        // Counts on the links having taken the first children in order, as they do when Links was
        // empty before.
        for (var i = models.Count; i < container.Children.Count; i++)
            container.Children[i].Object.ActiveSelf = false;
        Follow(models, connector, add: model => ReuseAndAddLink(container, model, connector), remove: RemoveLinkForUpdate);
    }

    /// <summary>The values of a map, in the order in which their keys came.</summary>
    public void AppendAndSubscribeReactive(
        Transform container, TV template, IReadOnlyReactiveMap<string, TM> models, Func<TV, TM, IDisposable> connector) =>
        AppendAndSubscribeReactive(container, template, ValuesOf(models), connector);

    public void UpdateAndSubscribeReactive(
        Transform container, IReadOnlyReactiveMap<string, TM> models, Func<TV, TM, IDisposable> connector) =>
        UpdateAndSubscribeReactive(container, ValuesOf(models), connector);

    public void Append(Transform container, TV template, IEnumerable<TM> models, Func<TV, TM, IDisposable> connector)
    {
        foreach (var model in models)
            CreateAndAddLink(container, template, model, connector);
    }

    /// <summary>
    /// Mirrors the map in a list, so that the list code can follow it. keys and values run in
    /// parallel: the index of a key is the index of its value.
    /// </summary>
    ReactiveList<TM> ValuesOf(IReadOnlyReactiveMap<string, TM> models)
    {
        var keys = models.Keys.ToList();
        var values = new ReactiveList<TM>(keys.Select(key => models[key])).AddTo(_disposables);
        models.ObserveRemove.Subscribe(change =>
        {
            // The index is looked up before the key goes, since the same index removes the value.
            var index = keys.IndexOf(change.Key);
            keys.RemoveAt(index);
            values.RemoveAt(index);
        }).AddTo(_disposables);
        models.ObserveAdd.Subscribe(change =>
        {
            keys.Add(change.Key);
            values.Add(change.Value);
        }).AddTo(_disposables);
        models.ObserveReplace.Subscribe(change => values[keys.IndexOf(change.Key)] = change.NewValue).AddTo(_disposables);
        models.ObserveReset.Subscribe(_ =>
        {
            keys.Clear();
            values.Clear();
        }).AddTo(_disposables);
        return values;
    }

    /// <summary>
    /// Applies changes by index, so Links must already match the list when this is called; both
    /// callers lay the present models first.
    /// </summary>
    void Follow(IReadOnlyReactiveList<TM> models, Func<TV, TM, IDisposable> connector, Action<TM> add, Action<int> remove)
    {
        models.ObserveRemove.Subscribe(change => remove(change.Index)).AddTo(_disposables);
        models.ObserveAdd.Subscribe(change =>
        {
            // New links land at the end and are then moved into place: an insert at 1 into three
            // links is added at 3 and moved from 3 to 1.
            add(change.Value);
            Move(Links.Count - 1, change.Index);
        }).AddTo(_disposables);
        models.ObserveMove.Subscribe(change => Move(change.OldIndex, change.NewIndex)).AddTo(_disposables);
        models.ObserveReplace.Subscribe(change =>
        {
            var old = Links[change.Index];
            // Remove also disposes, so the old binding has ended before the connector binds the
            // same view to the new model.
            _disposables.Remove(old);
            ModifyState = CollectionInstantiator.ReactiveModifyState.Replace;
            var link = new Link(old.View, change.NewValue, connector(old.View, change.NewValue));
            ModifyState = CollectionInstantiator.ReactiveModifyState.None;
            Links[change.Index] = link;
            _disposables.Add(link);
        }).AddTo(_disposables);
        models.ObserveReset.Subscribe(_ =>
        {
            // Goes through the same removal as a single change, so a reused container still keeps
            // its last view as the template.
            while (Links.Count > 0)
                remove(0);
        }).AddTo(_disposables);
    }

    /// <summary>
    /// Moves the link and its view together. Moving 0 to 2 turns A B C into B C A.
    /// </summary>
    void Move(int from, int to)
    {
        if (from == to)
            return;
        var link = Links[from];
        // Takes the sibling index of the view now at the target, not the list index, because the
        // container may hold other children too. It must be read before the list changes.
        link.View.Transform.SiblingIndex = Links[to].View.Transform.SiblingIndex;
        Links.RemoveAt(from);
        Links.Insert(to, link);
    }

    void CreateAndAddLink(Transform container, TV template, TM model, Func<TV, TM, IDisposable> connector)
    {
        var view = Template.Copy(template, container);
        view.Object.ActiveSelf = true;
        AddLink(view, model, connector);
    }

    void ReuseAndAddLink(Transform container, TM model, Func<TV, TM, IDisposable> connector)
    {
        ModifyState = CollectionInstantiator.ReactiveModifyState.Add;
        // A child that no link holds is free, including the one that was hidden when the list last
        // became empty.
        var free = container.Children.FirstOrDefault(child => !Links.Exists(link => link.View.Transform == child));
        if (free == null)
            CreateAndAddLink(container, CollectionInstantiator.View<TV>(container.Children[0]), model, connector);
        else
        {
            free.Object.ActiveSelf = true;
            AddLink(CollectionInstantiator.View<TV>(free), model, connector);
        }
        ModifyState = CollectionInstantiator.ReactiveModifyState.None;
    }

    void AddLink(TV view, TM model, Func<TV, TM, IDisposable> connector)
    {
        var link = new Link(view, model, connector(view, model));
        // Named after the number of links before this one; later moves and removals do not rename
        // it.
        view.Object.Name = Links.Count.ToString();
        _disposables.Add(link);
        Links.Add(link);
    }

    void RemoveLink(int index)
    {
        // At once, so that the container's children are right before the next step.
        Links[index].View.Object.DestroyNow();
        DropLink(index);
    }

    /// <summary>
    /// Reusing containers need a child to copy from, so the view of the only link is hidden and not
    /// destroyed. ReuseAndAddLink finds it free again and switches it on.
    /// </summary>
    void RemoveLinkForUpdate(int index)
    {
        if (Links.Count > 1)
        {
            RemoveLink(index);
            return;
        }
        // The last one stays as the template of later ones.
        Links[index].View.Object.ActiveSelf = false;
        DropLink(index);
    }

    /// <summary>
    /// Removing the link from the composite disposes it, which ends the binding; later links then
    /// move up by one.
    /// </summary>
    void DropLink(int index)
    {
        _disposables.Remove(Links[index]);
        Links.RemoveAt(index);
    }

    /// <summary>Ends all bindings; the views stay as they are.</summary>
    public void Dispose() => _disposables.Dispose();

    /// <summary>Destroys the views as well.</summary>
    public void Clear()
    {
        // Uses RemoveLink whichever way the views were made, so the last view is destroyed too.
        while (Links.Count > 0)
            RemoveLink(0);
        Dispose();
    }
}
