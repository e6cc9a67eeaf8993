/*
 * Turns a tree of template nodes into scene objects in two passes. Make creates an object with its
 * components, applies its attributes and then does the same for its children, so the classes above
 * an element exist before its id looks for a field. Attributes that name other objects or methods
 * are collected in references, and Build resolves them once the whole tree stands, since they may
 * point to elements further down. The list is not emptied, so each Build needs a builder of its
 * own.
 */
using System.Reflection;
using Velmora.Engine.UI;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>
/// Builds the objects of one template: an element becomes an object with its component, an attribute sets a property, an id
/// fills the field of that name in the nearest class above.
/// </summary>
sealed class TemplateBuilder(TemplateFiles templates)
{
    readonly record struct Reference(TemplateAttribute Attribute, Component Owner, Member Member);

    readonly List<Reference> references = [];
    SceneObject root = null!;

    /// <summary>The new object is switched off.</summary>
    public SceneObject Build(TemplateNode node, Transform? parent)
    {
        root = Make(node, parent, isRoot: true);
        foreach (var reference in references)
            Resolve(reference);
        return root;
    }

    SceneObject Make(TemplateNode node, Transform? parent, bool isRoot)
    {
        // The components must be known before the object is made, because they help decide which
        // kind of transform it gets.
        var types = TypesOf(node);
        var isRectangle = parent is RectTransform || node.File.Path.StartsWith(TemplateFiles.Windows, StringComparison.Ordinal)
            || types.Exists(static type => type.IsSubclassOf(typeof(Graphic)) || type == typeof(Canvas));
        var made = new SceneObject(node.Name, parent, active: false, isRectangle ? new RectTransform() : new Transform())
        {
            Source = node,
        };
        // FillField stops at root while the tree is still growing, so it must be set here; the
        // assignment in Build comes only after Make has returned.
        if (isRoot)
            root = made;
        // All components are added before the first attribute is read, so that an attribute finds
        // its owner whatever the order. Constructors that are not public are accepted.
        foreach (var type in types)
            made.Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

        // Only remembered until attributes and children are done. For the root the value is read
        // and checked but not applied, because the root is handed over switched off.
        var isActive = true;
        foreach (var attribute in node.Attributes)
            switch (attribute.Name)
            {
                // TypesOf has already turned it into components.
                case "with":
                    break;
                case "active":
                    isActive = (bool)Value(attribute, typeof(bool))!;
                    break;
                case "id":
                    made.Id = attribute.Text;
                    // A name that an earlier attribute has set is kept; otherwise the id replaces
                    // the element's name.
                    if (made.Name == node.Name)
                        made.Name = attribute.Text;
                    FillField(attribute, made);
                    break;
                default:
                    Apply(attribute, made);
                    break;
            }

        foreach (var child in node.Children)
            if (TemplateFor(child) is { } part)
                Include(child, part, made.Transform);
            else
                Make(child, made.Transform, isRoot: false);
        if (!isRoot)
            made.ActiveSelf = isActive;
        return made;
    }

    /// <summary>An element without a class of its own may be another template, with attributes on top.</summary>
    TemplateNode? TemplateFor(TemplateNode node) => ComponentTypes.Find(node.Name) == null ? templates.Part(node.Name)?.Root : null;

    /// <summary>
    /// Builds a new node, because the part's own node is shared by all who use the part. The
    /// element's attributes replace those of the same name: a part with width and height, used with
    /// a width, keeps only its own height. This holds for "with" too, whose lists are not joined.
    /// The part's children come before the element's. The merged node bears the name of the part's
    /// root, which must therefore be Object or a component class.
    /// </summary>
    void Include(TemplateNode node, TemplateNode part, Transform parent)
    {
        var merged = new TemplateNode(part.File, part.Name, part.Line);
        merged.Attributes.AddRange(part.Attributes.Where(own => !node.Attributes.Exists(other => other.Name == own.Name)));
        merged.Attributes.AddRange(node.Attributes);
        merged.Children.AddRange(part.Children);
        merged.Children.AddRange(node.Children);
        Make(merged, parent, isRoot: false);
    }

    /// <summary>
    /// Gives the component classes in the order in which they are added: the element's own, then
    /// those of "with", each preceded by what it needs and nobody supplies yet.
    /// </summary>
    static List<Type> TypesOf(TemplateNode node)
    {
        var types = new List<Type>();
        // A plain object that only holds others.
        if (node.Name != "Object")
            types.Add(TypeOf(node.File, node.Line, node.Name));
        foreach (var attribute in node.Attributes)
            if (attribute.Name == "with")
                foreach (var other in attribute.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                    types.Add(TypeOf(attribute.File, attribute.Line, other));
        // The needed class is inserted before the one that needs it, and i++ keeps i on the
        // latter. If A needs B, [A] becomes [B, A] and i moves from 0 to 1, still at A. A derived
        // class in the list satisfies the need for its base.
        for (var i = 0; i < types.Count; i++)
            foreach (var needed in types[i].GetCustomAttribute<NeedsAttribute>()?.Components ?? [])
                if (!types.Exists(needed.IsAssignableFrom))
                    types.Insert(i++, needed);
        return types;
    }

    static Type TypeOf(TemplateFile file, int line, string name)
    {
        var type = ComponentTypes.Find(name) ?? throw file.Error($"there is no component {name}." + ComponentTypes.Guess(name), line);
        return ComponentTypes.NamesakesOf(name) is { } both ? throw file.Error($"two components are called {name}: {both}. Rename one.", line) : type;
    }

    /// <summary>
    /// The first owner with such a member takes the attribute, and no other gets it. Components are
    /// asked in the order they were added, then the transform, then the object itself, so a
    /// component's member hides one of the same name on the transform.
    /// </summary>
    void Apply(TemplateAttribute attribute, SceneObject made)
    {
        foreach (var component in made.Components)
            if (Member.Find(component.GetType(), attribute.Name) is { } member)
            {
                Set(attribute, component, member);
                return;
            }
        foreach (object owner in new object[] { made.Transform, made })
            if (Member.Find(owner.GetType(), attribute.Name) is { } member)
            {
                SetValue(attribute, owner, member);
                return;
            }
        // Collected only for the suggestion in the error. Names get a small first letter, as
        // attributes are written.
        var known = made.Components.Append<object>(made.Transform).SelectMany(static owner => owner.GetType().GetProperties())
            .Where(static property => property.CanWrite)
            .Select(static property => char.ToLowerInvariant(property.Name[0]) + property.Name[1..]);
        throw attribute.Error($"{made.Source} has no \"{attribute.Name}\"." + ComponentTypes.Guess(attribute.Name, known));
    }

    /// <summary>
    /// Decides whether the text can be read now or must wait for Resolve. Lists are judged by what
    /// they hold, so a List&lt;Transform&gt; waits just as a Transform does, while numbers and
    /// colours are set at once.
    /// </summary>
    void Set(TemplateAttribute attribute, Component owner, Member member)
    {
        var kind = TextValues.ElementOf(member.Type) ?? member.Type;
        if (typeof(Delegate).IsAssignableFrom(member.Type) || IsPartOfScene(kind))
            references.Add(new Reference(attribute, owner, member));
        else
            SetValue(attribute, owner, member);
    }

    static bool IsPartOfScene(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Transform)) || type.IsAssignableTo(typeof(Component));

    /// <summary>
    /// An exception from a property's setter arrives wrapped by reflection. Its inner message is
    /// passed on with the file and line of the attribute.
    /// </summary>
    static void SetValue(TemplateAttribute attribute, object owner, Member member)
    {
        var value = Value(attribute, member.Type);
        try
        {
            member.Set(owner, value);
        }
        catch (TargetInvocationException error) when (error.InnerException != null)
        {
            throw attribute.Error($"{attribute.Name}=\"{attribute.Text}\": {error.InnerException.Message}");
        }
    }

    static object? Value(TemplateAttribute attribute, Type type)
    {
        try
        {
            return TextValues.Read(attribute.Text, type);
        }
        catch (FormatException error)
        {
            throw attribute.Error($"{attribute.Name}: {error.Message}");
        }
    }

    /// <summary>
    /// Looks from the object itself up to the template's root and fills the first field or property
    /// whose name is exactly the id. The name is compared again because Member.Find also accepts
    /// Gap and _gap for "gap". An id without a field is allowed, since references can still look
    /// for it; only one that begins with an underscore earns a warning.
    /// </summary>
    void FillField(TemplateAttribute attribute, SceneObject made)
    {
        var id = attribute.Text;
        // What lies above the template's own root was not made here and keeps its fields.
        for (var at = made; ; at = at.Transform.Parent!.Object)
        {
            foreach (var component in at.Components)
                if (Member.Find(component.GetType(), id) is { IsEvent: false } field && field.Name == id)
                {
                    var kind = TextValues.ElementOf(field.Type);
                    var value = Part(made, kind ?? field.Type)
                        ?? throw attribute.Error($"{component.GetType().Name}.{id} wants a {(kind ?? field.Type).Name}, and this is a {made.Source}.");
                    field.Set(component, kind == null ? value : Longer(field, component, kind, value));
                    return;
                }
            if (at == root)
                break;
        }
        // The id of a copy's root has filled its field with the original.
        if (id.StartsWith('_') && made != root)
            Log.Warn(attribute.Error($"no class above has a field {id}.").Message);
    }

    /// <summary>
    /// Makes a new list or array each time, as an array cannot grow. Two elements with the id _rows
    /// leave first one item and then two in the field, in the order of the file.
    /// </summary>
    static object Longer(Member field, Component owner, Type kind, object item)
    {
        var items = field.Get(owner) is System.Collections.IEnumerable present ? present.Cast<object?>().Append(item) : [item];
        return TextValues.MakeList(field.Type, kind, items.ToArray());
    }

    /// <summary>The object itself, its transform or its component, as a field wants it.</summary>
    static object? Part(SceneObject from, Type type) =>
        type == typeof(SceneObject) ? from
        : type.IsInstanceOfType(from.Transform) ? from.Transform
        : from.Components.FirstOrDefault(type.IsInstanceOfType);

    void Resolve(Reference reference)
    {
        var (attribute, owner, member) = reference;
        if (typeof(Delegate).IsAssignableFrom(member.Type))
        {
            member.Set(owner, Listener(reference));
            return;
        }
        var kind = TextValues.ElementOf(member.Type);
        // Only the nearest object with the id counts. If it lacks the wanted component, that is an
        // error, and the search does not go on to another object of the same id.
        object Find(string id) =>
            (Named(owner.Object, id) is { } found ? Part(found, kind ?? member.Type) : null)
            ?? throw attribute.Error($"{attribute.Name}: there is no {(kind ?? member.Type).Name} with the id {id}.");
        member.Set(owner, kind == null
            ? Find(attribute.Text)
            : TextValues.MakeList(member.Type, kind, attribute.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Find)));
    }

    /// <summary>The nearest object of that id: below the same parent first, then further up.</summary>
    static SceneObject? Named(SceneObject from, string id)
    {
        // The climb does not stop at the template's root, so an id may also be found among the
        // objects into which the template is placed.
        for (Transform? at = from.Transform; at != null; at = at.Parent)
            if (Below(at.Object, id) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Goes through each child's whole subtree before the next child, so of several equal ids the
    /// first in that order wins, even if a later one lies less deep.
    /// </summary>
    static SceneObject? Below(SceneObject at, string id)
    {
        if (at.Id == id)
            return at;
        foreach (var child in at.Transform.Children)
            if (Below(child.Object, id) is { } found)
                return found;
        return null;
    }

    /// <summary>The method of that name in the nearest class above that has one.</summary>
    static Delegate Listener(Reference reference)
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var name = reference.Attribute.Text;
        var wanted = reference.Member.Type.GetMethod("Invoke")!.GetParameters().Select(static p => p.ParameterType).ToArray();
        // Base classes are visited one by one because GetMethod does not return the private
        // methods a class inherits. A method that does not fit the delegate, for example by its
        // return type, gives null instead of an exception, and the search goes on.
        for (Transform? at = reference.Owner.Transform; at != null; at = at.Parent)
            foreach (var component in at.Object.Components)
                for (var type = component.GetType(); type != null; type = type.BaseType)
                    if (type.GetMethod(name, all, wanted) is { } method
                        && Delegate.CreateDelegate(reference.Member.Type, component, method, throwOnBindFailure: false) is { } listener)
                        return listener;
        throw reference.Attribute.Error(
            $"{reference.Attribute.Name}: no class above has a method {name}({string.Join(", ", wanted.Select(static t => t.Name))}).");
    }
}
