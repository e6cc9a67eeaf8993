using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>A property, field or event that an attribute can name.</summary>
sealed class Member
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<(Type, string), Member?> Known = new();

    readonly MemberInfo info;

    Member(MemberInfo info, Type type) => (this.info, Type) = (info, type);

    public string Name => info.Name;
    public Type Type { get; }
    public bool IsEvent => info is EventInfo;
    public PropertyInfo? Property => info as PropertyInfo;

    public object? Get(object owner) => info switch
    {
        PropertyInfo property => property.GetValue(owner),
        FieldInfo field => field.GetValue(owner),
        _ => null,
    };

    public void Set(object owner, object? value)
    {
        switch (info)
        {
            case PropertyInfo property:
                property.SetValue(owner, value);
                break;
            case FieldInfo field:
                field.SetValue(owner, value);
                break;
            case EventInfo happening:
                happening.GetAddMethod(nonPublic: true)!.Invoke(owner, [value]);
                break;
        }
    }

    /// <summary>
    /// What "gap" names in a class: its property or event Gap, or its field gap or _gap. Private ones count too, so that a
    /// class need not open itself up for its template.
    /// </summary>
    public static Member? Find(Type type, string name) => Known.GetOrAdd((type, name), static key => Search(key.Item1, key.Item2));

    static Member? Search(Type type, string name)
    {
        var upper = char.ToUpperInvariant(name[0]) + name[1..];
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            if (at.GetProperty(upper, Own) is { } property && property.GetIndexParameters().Length == 0)
            {
                // An override may have only one half of the property.
                var whole = property.CanWrite ? property : type.GetProperty(upper, property.PropertyType);
                if (whole is { CanWrite: true })
                    return new Member(whole, whole.PropertyType);
            }
            if (at.GetEvent(upper, Own) is { } happening)
                return new Member(happening, happening.EventHandlerType!);
            foreach (var fieldName in new[] { name, "_" + name })
                if (at.GetField(fieldName, Own) is { } field)
                    return new Member(field, field.FieldType);
        }
        return null;
    }
}
