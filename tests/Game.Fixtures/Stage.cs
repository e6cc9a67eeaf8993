/*
 * Sets up the game on a HeadlessHost and takes it down again. The constructor starts the host,
 * then lays WithTestWindows over the templates in Platform, and creates the Manager last. A caller
 * then starts the whole game through Manager, or calls WithWindows to have the windows alone. The
 * log's listeners and ServiceContainer.Default are shared by the process, so one Stage should be
 * disposed before the next is made.
 */
using System.Reflection;
using Drayline.Core;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.Hosts;
using Velmora.Engine.Resources;
using Velmora.Engine.Scenes;
using Velmora.Engine.Scenes.Templates;
using Velmora.Engine.UI;
using Velmora.Services;
using Velmora.Utils;

namespace Drayline.Fixtures;

/// <summary>The game without a window. Windows that only a test has need no template: they are empty.</summary>
public sealed class Stage : IDisposable
{
    sealed class WithTestWindows(ITemplates content) : ITemplates
    {
        public bool Exists(string path) => content.Exists(path) || Find(path) != null;

        public SceneObject Create(string path, Transform? parent = null)
        {
            if (Find(path) is not { } type)
                return content.Create(path, parent);
            var made = new SceneObject(type.Name, parent, active: false, new RectTransform());
            made.Add(new CanvasGroup());
            // A test window needs a public constructor without parameters and must not be
            // abstract, or CreateInstance throws.
            made.Add((Component)Activator.CreateInstance(type)!);
            return made;
        }

        public SceneObject Copy(SceneObject original, Transform? parent = null) => content.Copy(original, parent);

        /// <summary>
        /// The namespace does not count: a class SampleWindow is found as windows/SampleWindow, and
        /// of two with the same name the first is taken.
        /// </summary>
        static Type? Find(string path) => Array.Find(TestWindows, type => "windows/" + type.Name == path);
    }

    static readonly Type[] TestWindows = [.. Assembly.GetEntryAssembly()!.GetTypes().Where(static type => type.IsSubclassOf(typeof(Window)))];

    DirectoryInfo? folder;

    public HeadlessHost Game { get; }
    public GameManager Manager { get; }
    public IWindowManager Windows => Managers.Windows;

    public Stage(HostOptions? options = null, DateTimeOffset? date = null)
    {
        // Comes before the start of the host, so that errors during the start are heard too.
        Log.Written += ErrorLog.Listen;
        Game = HeadlessHost.Start(
            (options ?? new HostOptions { Width = 1920, Height = 1080 }) with { ContentFolder = ContentFolder.Path },
            date ?? TestDate.Start);
        Platform.Templates = new WithTestWindows(Platform.Templates);
        // An earlier game of this process may still listen to the one before.
        Platform.RewardedVideo = new TestVideo();
        Manager = Launcher.Create();
    }

    /// <summary>Only the window manager, without the states of the application.</summary>
    public Stage WithWindows()
    {
        // The new container drops what was registered before, so only the two services below are
        // in it.
        ServiceContainer.Default = new ServiceContainer();
        // The copy keeps the loop valid even if waking a child changes the list.
        foreach (var child in Manager.Transform.Children.ToArray())
            child.Object.ActiveSelf = true;
        ServiceContainer.Default.Register<IWindowManager>(Manager.Object.GetBelow<WindowManager>()!);
        ServiceContainer.Default.Register(new DialogWindowManager());
        return this;
    }

    /// <summary>Builds a template that only this test has, on the canvas of the windows.</summary>
    public SceneObject Build(string template)
    {
        // Made at the first call and kept for later ones, which overwrite test.xml; Dispose
        // deletes it.
        folder ??= Directory.CreateTempSubdirectory("drayline-stage");
        File.WriteAllText(Path.Combine(folder.FullName, "test.xml"), template);
        var made = new TemplateFiles(new ContentFiles(folder.FullName), followsChanges: false).Create("test", Windows.MenuCanvas.Transform);
        made.ActiveSelf = true;
        return made;
    }

    public void Dispose()
    {
        // If this stayed, the next Stage would add a second listener and each error would be heard
        // twice.
        Log.Written -= ErrorLog.Listen;
        folder?.Delete(recursive: true);
        ServiceContainer.Default = null;
        Game.Dispose();
    }
}
