using System.ComponentModel;
using System.Reflection;
using Velmora.Engine.Device;

namespace Velmora.Engine.Debugging;

/// <summary>Finds the options on an object.</summary>
static class OptionReader
{
    const BindingFlags Public = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public;

    public static IEnumerable<ConsoleOption> OptionsOf(object owner)
    {
        foreach (var member in owner.GetType().GetMembers(Public))
        {
            if (member.GetCustomAttribute<CategoryAttribute>()?.Category is not { } category)
                continue;
            var name = member.GetCustomAttribute<DisplayNameAttribute>()?.DisplayName ?? Words(member.Name);
            var sort = member.GetCustomAttribute<SortAttribute>()?.Priority ?? 0;
            if (member is PropertyInfo { CanRead: true } property && property.GetIndexParameters().Length == 0)
                yield return new ConsoleOption(category, name)
                {
                    Owner = owner,
                    Sort = sort,
                    Type = property.PropertyType,
                    Read = () => property.GetValue(owner),
                    Write = property.GetSetMethod() != null ? value => property.SetValue(owner, value) : null,
                };
            else if (member is MethodInfo method && method.GetParameters().Length == 0)
                yield return new ConsoleOption(category, name) { Owner = owner, Sort = sort, Call = () => method.Invoke(owner, null) };
        }
    }

    /// <summary>"ZeroFuel" becomes "Zero Fuel".</summary>
    static string Words(string name) =>
        string.Concat(name.Select((letter, i) => i > 0 && char.IsUpper(letter) && char.IsLower(name[i - 1]) ? $" {letter}" : $"{letter}"));
}
