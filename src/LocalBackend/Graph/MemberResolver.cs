using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using GraphQL;
using GraphQL.Resolvers;
using GraphQL.Types;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Graph;

/// <summary>
/// Reads a field from the record's member of the same name, or from a map with such a key.
/// </summary>
sealed class MemberResolver(FieldType field) : IFieldResolver
{
    readonly string name = field.Name;

    // Tiers are numbers for the client, all other choices are names.
    readonly bool isNumber = field.ResolvedType is IntGraphType;

    readonly ConcurrentDictionary<Type, Func<object, object?>> readers = new();

    public ValueTask<object?> ResolveAsync(IResolveFieldContext context)
    {
        var source = context.Source!;
        var value = readers.GetOrAdd(source.GetType(), Reader)(source);
        if (value is Enum choice)
            value = isNumber ? Convert.ToInt32(choice, CultureInfo.InvariantCulture) : choice.ToString();
        return new ValueTask<object?>(value);
    }

    Func<object, object?> Reader(Type type)
    {
        // Levels and variants: what the map lacks is stock.
        if (typeof(IDictionary).IsAssignableFrom(type))
        {
            var key = Enum.Parse(type.GetGenericArguments()[0], name);
            return source => ((IDictionary)source)[key] ?? 0;
        }
        var member = type.GetMembers(BindingFlags.Public | BindingFlags.Instance).FirstOrDefault(IsMeant)
            ?? throw new InvalidOperationException($"{type.Name} has no member for the field {name}.");
        return member is FieldInfo field ? field.GetValue : ((PropertyInfo)member).GetValue;
    }

    bool IsMeant(MemberInfo member) => member is FieldInfo or PropertyInfo
        && (member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? member.Name) == name;
}
