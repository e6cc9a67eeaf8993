using System.ComponentModel;
using System.Reflection;

namespace Velmora.Utils;

public static class TypeExtensions
{
    /// <summary>A type's name as a person writes it: List&lt;Int32&gt;.</summary>
    public static string ComplicatedName(this Type type)
    {
        var arity = type.Name.IndexOf('`');
        return arity < 0
            ? type.Name
            : $"{type.Name[..arity]}<{string.Join(",", type.GetGenericArguments().Select(ComplicatedName))}>";
    }

    /// <summary>The text of the member's description attribute, or else its name. Nothing in the game uses it today.</summary>
    public static string GetDescription(this Enum value)
    {
        var name = value.ToString();
        return value.GetType().GetField(name)?.GetCustomAttribute<DescriptionAttribute>()?.Description ?? name;
    }
}
