using Drayline.Core.States;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Core;

/// <summary>
/// The first scene: what lives as long as the program. It is made in code, so that the game can tell of a failure even when its
/// files are gone.
/// </summary>
public static class Launcher
{
    /// <summary>Reads on other threads what the game needs first.</summary>
    public static void ReadAhead()
    {
        SoundLibrary.ReadAhead();
        Template.ReadAhead();
    }

    public static GameManager Create()
    {
        var root = new SceneObject("GameManager", active: false);
        var manager = root.Add<GameManager>();
        manager.MainStateMachine = ApplicationGraph.Create();

        // The children sleep until the game starts. Whatever reads a preference is among them, as its first use asks for the language.
        AddWindows(root.Transform);
        new SceneObject("FpsMetrEcho", root.Transform, active: false).Add<FpsMetrEcho>();
        new SceneObject("AudioManager", root.Transform, active: false).Add<SimpleAudioManager>();
        new SceneObject("InvisibleButton", root.Transform, active: false).Add<InvisibleButton>();

        root.ActiveSelf = true;
        return manager;
    }

    /// <summary>The canvas of all menus, switched off.</summary>
    public static WindowManager AddWindows(Transform parent)
    {
        var menu = new SceneObject("MenuCanvas", parent, active: false, new RectTransform());
        var canvas = menu.Add<Canvas>();
        var store = new SceneObject("HiddenWindows", parent, active: false, new RectTransform());
        var windows = new WindowManager(canvas, store.Transform);
        menu.Add(windows);
        menu.Add<InputManager>();
        return windows;
    }
}
