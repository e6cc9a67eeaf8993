/*
 * Gives each UI test a fresh world, UI and localization in Platform, and a canvas to build on.
 * Make and Sized add components under a parent, Frame then updates, lays out and draws them, and
 * Place and ScreenCentre read where they ended up. Dispose puts empty worlds in place, so that
 * nothing a test made is left for the next.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Scenes;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

/// <summary>A screen of 1920 x 1080 with one canvas, and short ways to put things on it.</summary>
public abstract class UiTest : IDisposable
{
    protected UiTest()
    {
        UiContent.ReadColours();
        // The worlds must stand before the canvas is made, and the layout runs once so that the
        // canvas has its size when a test begins.
        Platform.World = new SceneWorld();
        Platform.Ui = new UiWorld();
        Platform.Texts = new Localization("en");
        Canvas = Make<Canvas>(null, "canvas");
        Platform.Ui.Layout.Run();
    }

    protected Canvas Canvas { get; }
    protected CountingPainter Painter { get; } = new();

    public virtual void Dispose()
    {
        Platform.World = new SceneWorld();
        Platform.Ui = new UiWorld();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Every object gets a RectTransform, without which the cast in Rect would throw. Without a
    /// parent it is a root.
    /// </summary>
    protected static SceneObject Thing(Component? parent, string name = "thing") =>
        new(name, parent?.Transform, transform: new RectTransform());

    protected static T Make<T>(Component? parent, string name = "thing") where T : Component, new() => Thing(parent, name).Add<T>();

    protected static RectTransform Rect(Component of) => (RectTransform)of.Transform;

    protected static T Sized<T>(Component parent, float width, float height, string name = "thing") where T : Component, new()
    {
        var made = Make<T>(parent, name);
        Rect(made).Size = new(width, height);
        return made;
    }

    /// <summary>
    /// Layout comes after the updates, which may change sizes, and before drawing, which needs the
    /// places. The reset leaves only this frame in the painter.
    /// </summary>
    protected void Frame()
    {
        Platform.World.RunUpdates();
        Platform.Ui.Layout.Run();
        Painter.Reset();
        Platform.Ui.Draw(Painter, CanvasSpace.Screen);
    }

    protected static (float Left, float Top, float Width, float Height) Place(Component of)
    {
        // Rounded to hundredths, so that tests can compare whole tuples exactly.
        var rect = Rect(of);
        return (MathF.Round(rect.Left, 2), MathF.Round(rect.Top, 2), MathF.Round(rect.Width, 2), MathF.Round(rect.Height, 2));
    }

    protected static Vector2 ScreenCentre(Component of)
    {
        var centre = of.Transform.ToWorld(new(Rect(of).Rect.Centre, 0));
        return new(centre.X, centre.Y);
    }
}
