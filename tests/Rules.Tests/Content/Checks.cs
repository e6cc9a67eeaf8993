/*
 * Finds the checks by reflection and runs one by name against a content set. Run makes a new
 * instance of the class that declares the method, so its faults start empty, calls the method and
 * returns the lines it noted. The protected helpers look names up in the set's own trees, so a
 * spoilt document is seen too.
 */
using Drayline.Config;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>Checks of one kind of content. Each public method of a class below this one is a check; it notes what is wrong.</summary>
abstract class Checks(ContentSet content)
{
    public const string Database = "config";
    public const string Economy = "additional-config";

    protected readonly Faults faults = new();
    protected readonly ContentSet content = content;
    protected readonly Config.Config config = content.Config;
    protected readonly AdditionalConfig rows = content.Economy;

    public static IEnumerable<string> Names => All.Select(check => check.Name);

    /// <summary>
    /// Only methods declared by the subclass itself count, which keeps out inherited ones such as
    /// ToString.
    /// </summary>
    static IEnumerable<System.Reflection.MethodInfo> All => typeof(Checks).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Checks)))
        .SelectMany(type => type.GetMethods().Where(method => method.DeclaringType == type));

    /// <returns>One line for each fault.</returns>
    public static List<string> Run(string name, ContentSet content)
    {
        // Single throws on an unknown name and on one that two classes share. A check must take no
        // arguments and return nothing to fit Action.
        var check = All.Single(check => check.Name == name);
        var checks = (Checks)Activator.CreateInstance(check.DeclaringType!, content)!;
        check.CreateDelegate<Action>(checks)();
        return checks.faults.Lines;
    }

    protected void CheckSprite(string sprite, string document, object row, string field) =>
        faults.Check(content["sprites"][sprite] is not null, document, row, field, $"there is no picture \"{sprite}\"");

    protected void CheckSound(string sound, string document, object row, string field) =>
        faults.Check(content["sounds"].Any(clip => (string?)clip["id"] == sound), document, row, field, $"there is no sound \"{sound}\"");

    protected void CheckText(string term, string document, object row, string field) =>
        faults.Check(content["localization"][term] is JArray, document, row, field, $"the text \"{term}\" is missing");
}
