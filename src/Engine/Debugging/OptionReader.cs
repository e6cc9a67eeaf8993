/*
 * Turns the public members of an object that carry a category into console options, by reflection.
 * Properties become values with closures that read and write the owner, and methods without
 * parameters become calls. OptionsOf is lazy: nothing is looked up until the caller goes through
 * the result, as DebugConsole.Add does at once.
 */
using System.ComponentModel;
using System.Reflection;
using System.Text.RegularExpressions;
using Velmora.Engine.Device;

namespace Velmora.Engine.Debugging;

/// <summary>Finds the options on an object, in the order in which they are written.</summary>
static partial class OptionReader
{
    const BindingFlags Public = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public;

    public static IEnumerable<ConsoleOption> OptionsOf(object owner)
    {
        // Metadata tokens of properties and methods are numbered in separate tables. Taking the
        // getter's token for a property makes both comparable, so that they can be mixed in one
        // order.
        var members = owner.GetType().GetMembers(Public).OrderBy(static member => ((member as PropertyInfo)?.GetMethod ?? member).MetadataToken);
        foreach (var member in members)
        {
            // GetMembers also gives the getters and setters as methods; the category sits on the
            // property, so they drop out here.
            if (member.GetCustomAttribute<CategoryAttribute>()?.Category is not { } category)
                continue;
            var name = member.GetCustomAttribute<DisplayNameAttribute>()?.DisplayName ?? WordBreak().Replace(member.Name, " ");
            var sort = member.GetCustomAttribute<SortAttribute>()?.Priority ?? 0;
            if (member is PropertyInfo { GetMethod: { } getter } property && property.GetIndexParameters().Length == 0)
                yield return new ConsoleOption(category, name)
                {
                    Owner = owner,
                    Sort = sort,
                    Type = property.PropertyType,
                    Read = () => Invoke(getter, owner),
                    Write = property.GetSetMethod() is { } setter ? value => Invoke(setter, owner, value) : null,
                    Choices = ChoicesOf(property, owner),
                    Range = property.GetCustomAttribute<NumberRangeAttribute>() is { } range ? (range.Min, range.Max) : null,
                    Increment = property.GetCustomAttribute<IncrementAttribute>()?.Step ?? 0,
                    IsSecret = property.GetCustomAttribute<PasswordPropertyTextAttribute>()?.Password ?? false,
                    Note = property.GetCustomAttribute<DescriptionAttribute>()?.Description ?? "",
                };
            else if (member is MethodInfo method && method.GetParameters().Length == 0)
                yield return new ConsoleOption(category, name) { Owner = owner, Sort = sort, Call = () => Invoke(method, owner) };
        }
    }

    static Func<IEnumerable<string>>? ChoicesOf(PropertyInfo property, object owner)
    {
        // Comes first, so an enum offers its own names even if it has a ChoicesAttribute.
        if (property.PropertyType.IsEnum)
            return () => Enum.GetNames(property.PropertyType);
        if (property.GetCustomAttribute<ChoicesAttribute>() is not { } choices)
            return null;
        // The named property must be public and give texts. It is looked up once, but its value is
        // read at each call, so the choices may change while the game runs.
        var source = owner.GetType().GetProperty(choices.Property, Public)!;
        return () => (IEnumerable<string>)source.GetValue(owner)!;
    }

    /// <summary>
    /// Without this flag an error would arrive wrapped in a TargetInvocationException, and the
    /// console would show that name instead of the real one.
    /// </summary>
    static object? Invoke(MethodInfo method, object owner, params object?[] arguments) =>
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    /// <summary>"ZeroFuel" becomes "Zero Fuel", "UILayer" becomes "UI Layer".</summary>
    [GeneratedRegex("_|(?<=[a-z])(?=[A-Z0-9])|(?<=[A-Z0-9])(?=[A-Z][a-z])")]
    private static partial Regex WordBreak();
}
