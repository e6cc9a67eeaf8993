/*
 * Sets up a game on a headless host for the window tests. The constructor puts shared UI content,
 * bare window templates and empty resources on Platform and then creates the game manager.
 * WithWindows, called afterwards, swaps in a service container that holds the window and dialog
 * managers. Platform and the container are static, so a newer stage replaces what an older one
 * set, and Dispose clears the container before it ends the host.
 */
using System.Reflection;
using Drayline.Core;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Resources;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Velmora.Services;

namespace Drayline.Game.Tests.UI;

/// <summary>A game without a window, whose windows hold just the elements that their code asks for.</summary>
public sealed class Stage : IDisposable
{
    /// <summary>
    /// Makes a window from its class instead of a stored layout: the path "windows/HomeWindow"
    /// leads to the type HomeWindow.
    /// </summary>
    sealed class BareTemplates : ITemplates
    {
        public bool Exists(string path) => Find(path) != null;

        public SceneObject Create(string path, Transform? parent = null)
        {
            var type = Find(path) ?? throw new FileNotFoundException(path);
            // The object stays inactive until it is returned, so that its elements are in place
            // before the caller activates it.
            var made = new SceneObject(type.Name, parent, active: false, new RectTransform());
            made.Add(new CanvasGroup());
            var window = (Component)Activator.CreateInstance(type)!;
            made.Add(window);
            // Each non-public field that starts with an underscore and holds a component gets a
            // child of the same name, which is why tests can click "MessageBoxWindow/_okButton".
            // Private fields of a base class are not returned by this reflection call and stay
            // empty. A field's type needs a parameterless constructor.
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic))
                if (field.Name.StartsWith('_') && field.FieldType.IsSubclassOf(typeof(Component)))
                {
                    var element = (Component)Activator.CreateInstance(field.FieldType)!;
                    new SceneObject(field.Name, made.Transform, transform: new RectTransform()).Add(element);
                    field.SetValue(window, element);
                }
            return made;
        }

        public SceneObject Copy(SceneObject original, Transform? parent = null) => throw new NotSupportedException();

        /// <summary>
        /// Searches the game's assembly first and then the tests' own, and returns null if no type
        /// fits.
        /// </summary>
        static Type? Find(string path) =>
            new[] { typeof(Window).Assembly, typeof(Stage).Assembly }.SelectMany(assembly => assembly.GetTypes())
                .FirstOrDefault(type => "windows/" + type.Name == path);
    }

    sealed class NoResources : IResources
    {
        public T? Load<T>(string path) where T : class => null;
        public Task<T?> LoadAsync<T>(string path, IProgress<float>? progress = null, CancellationToken token = default)
            where T : class => Task.FromResult<T?>(null);
        public IReadOnlyList<T> LoadAll<T>(string folder) where T : class => [];
        public bool Exists<T>(string path) where T : class => false;
        public void Release(object asset) { }
        public Task ReleaseUnused(IProgress<float>? progress = null) => Task.CompletedTask;
    }

    /// <summary>
    /// Read on first use and then shared by the stages, so the content is loaded once per test run.
    /// </summary>
    static readonly Lazy<UiContent> Content = new(static () => new UiContent(ContentFolder));

    public static string ContentFolder
    {
        get
        {
            var at = new DirectoryInfo(AppContext.BaseDirectory);
            // Climbs from the output folder until a parent holds content/fonts; at the root of the
            // drive Parent is null and the search ends in an exception.
            while (!Directory.Exists(Path.Combine(at.FullName, "content", "fonts")))
                at = at.Parent ?? throw new DirectoryNotFoundException("The tests run below the folder that holds content/.");
            return Path.Combine(at.FullName, "content");
        }
    }

    public HeadlessHost Game { get; } = HeadlessHost.Start();
    public GameManager Manager { get; }
    public IWindowManager Windows => Managers.Windows;

    public Stage()
    {
        Platform.Ui = new UiWorld { Content = Content.Value };
        Platform.Templates = new BareTemplates();
        Platform.Resources = new NoResources();
        Manager = Launcher.Create();
    }

    /// <summary>Only the window manager, without the states of the application.</summary>
    public Stage WithWindows()
    {
        ServiceContainer.Default = new ServiceContainer();
        // The children are woken before the lookup below, which does not ask for inactive objects.
        // ToArray keeps the loop steady if waking one changes the list.
        foreach (var child in Manager.Transform.Children.ToArray())
            child.Object.ActiveSelf = true;
        ServiceContainer.Default.Register<IWindowManager>(Manager.Object.GetBelow<WindowManager>()!);
        ServiceContainer.Default.Register(new DialogWindowManager());
        return this;
    }

    public void Dispose()
    {
        ServiceContainer.Default = null;
        Game.Dispose();
    }
}
