/*
 * Builds each XML template of the content folder in a headless host and gathers what is wrong with
 * it, so that one failed run names all complaints found for that template. Both theories take
 * their paths from Templates, and both start a host, load the language table and make a canvas
 * before they create the template. The first listens to the log during creation, then looks for
 * unknown terms and for empty fields through EmptyFields. The second goes through screen sizes and
 * languages and looks for texts that overflow.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.UI;

/// <summary>Builds every window and part of the content once, as the game would.</summary>
public sealed class TemplateContentTests
{
    /// <summary>
    /// Paths are relative to the content folder, have no extension and use forward slashes:
    /// windows\Shop.xml would become windows/Shop. Platform.Templates.Create gets them in this
    /// form, and the check for "parts/" below depends on it. Folders that do not exist are dropped
    /// first, because Directory.GetFiles throws for them.
    /// </summary>
    public static TheoryData<string> Templates =>
    [
        .. new[] { "windows", "parts", "stages", "views" }
            .Select(folder => Path.Combine(ContentFolder.Path, folder)).Where(Directory.Exists)
            .SelectMany(folder => Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories))
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(ContentFolder.Path, file), null).Replace('\\', '/')).Order(),
    ];

    [Theory]
    [MemberData(nameof(Templates))]
    public void ATemplateFindsAllThatItNames(string path)
    {
        List<string> complaints = [];
        void Listen(LogLevel level, string text)
        {
            // A part may hand its elements to the class of the window around it.
            if (level != LogLevel.Info && !(path.StartsWith("parts/") && text.Contains("no class above")))
                complaints.Add(text);
        }

        using var host = HeadlessHost.Start();
        Platform.Texts.SetTables(new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"))));
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        // The event is static and outlives the test, so the listener is taken off in the finally
        // block; left on, it would go on collecting from later tests.
        Log.Written += Listen;
        try
        {
            var made = Platform.Templates.Create(path, canvas.Transform);
            foreach (var label in made.GetAllBelow<Localized>(alsoInactive: true))
                if (label.Term.Length > 0 && !Platform.Texts.Has(label.Term))
                    complaints.Add($"{label.Object.Name}: there is no text {label.Term}");
            foreach (var component in made.GetAllBelow<Component>(alsoInactive: true))
                complaints.AddRange(EmptyFields(component).Select(field => $"{component.GetType().Name} lacks {field}"));
        }
        finally
        {
            Log.Written -= Listen;
        }
        Assert.Empty(complaints);
    }

    /// <summary>Texts that do not fit into their place, or leave the screen, in some language on some screen.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void ATemplateHasRoomForEveryLanguage(string path)
    {
        using var host = HeadlessHost.Start();
        Platform.Texts.SetTables(new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"))));
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        var made = Platform.Templates.Create(path, canvas.Transform);
        made.ActiveSelf = true;
        SortedSet<string> complaints = [];
        // The sizes are 16:9, a wider and a narrower screen. The message does not name the size,
        // so the set keeps one entry for a text that overflows in the same language on several of
        // them.
        foreach (var (width, height) in new[] { (1920, 1080), (2560, 1080), (1440, 1080) })
            foreach (var language in Platform.Texts.Languages)
            {
                host.Resize(width, height);
                Platform.Texts.CurrentLanguage = language;
                host.Frame(2);
                foreach (var text in made.GetAllBelow<Text>())
                    if (text.Text.Length > 0 && text.Overflows)
                        complaints.Add($"{language}: \"{text.Text}\" does not fit");
            }
        Assert.Empty(complaints);
    }

    /// <summary>Elements that a class of the game cannot do without: its fields for them are not nullable.</summary>
    /// <remarks>What a class looks up by itself is a property.</remarks>
    static IEnumerable<string> EmptyFields(Component component)
    {
        var nullability = new NullabilityInfoContext();
        // GetFields does not return the private fields of base classes, so the loop climbs the
        // hierarchy and asks each class for its own fields, stopping at the engine's assembly.
        // Backing fields of automatic properties carry CompilerGeneratedAttribute, which is how
        // properties escape the check.
        for (var type = component.GetType(); type != null && type.Assembly != typeof(Component).Assembly; type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (IsPartOfScene(field.FieldType) && !field.IsDefined(typeof(CompilerGeneratedAttribute))
                    && field.GetValue(component) == null && nullability.Create(field).WriteState == NullabilityState.NotNull)
                    yield return field.Name;
    }

    static bool IsPartOfScene(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Transform));
}
