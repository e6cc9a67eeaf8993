/*
 * Checks for each template and language that texts with a term fit into their own rectangle and
 * stay within the elements that carry them. TextsFitTheirPlaces builds the template, brings the
 * animations that start by themselves to their end, and then switches languages on the same
 * objects. For each text it calls Fault, which answers null or a description, and the descriptions
 * are reported together at the end. Fault compares places through WorldBox, so that elements with
 * different parents can be measured against each other.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.Texts;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.UI;

/// <summary>Every text of a template stays on its button, its panel and the screen in all languages.</summary>
public sealed class TextRoomTests
{
    /// <summary>
    /// Slack for rounding, used both for the measured size and for the distance over an edge.
    /// </summary>
    const float Tolerance = 1;

    public static TheoryData<string> Templates => TemplateContentTests.Templates;

    [Theory]
    [MemberData(nameof(Templates))]
    public void TextsFitTheirPlaces(string path)
    {
        using var host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080 });
        var table = new LanguageTable(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv")));
        Platform.Texts.SetTables(table);
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        var made = Platform.Templates.Create(path, canvas.Transform);
        made.ActiveSelf = true;
        // What slides in is judged where it comes to rest.
        foreach (var animation in made.GetAllBelow<TweenAnimation>().Where(static animation => animation.PlaysByItself))
            animation.Tween.Complete();

        // Until all has come in.
        host.Run(1);
        var faults = new List<string>();
        foreach (var language in table.Languages)
        {
            Platform.Texts.CurrentLanguage = language;
            // The new language changes lengths and thereby the layout, so a few frames pass before
            // anything is measured.
            host.Frame(3);
            foreach (var text in made.GetAllBelow<TextGraphic>().Where(text => text.Term.Length > 0 && text.Text.Length > 0))
                if (Fault(text) is { } fault)
                    faults.Add($"{path}, {language}, {text.Term}: \"{text.Text}\" {fault}");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    static string? Fault(TextGraphic text)
    {
        var room = text.RectTransform.Size;
        var size = text.Size;
        // A text with a minimum size may shrink, so it is measured at its smallest. The old size
        // is put back before any return, because the same object is measured again in the next
        // language.
        if (text.MinSize > 0)
            text.Size = text.MinSize;
        // A text that wraps gets the width of its place and can then be too high; one that does
        // not gets endless width, so that its full length shows up as too wide.
        var needed = text.Measure(text.Wraps ? room.X : float.MaxValue);
        text.Size = size;
        if (needed.X > room.X + Tolerance || needed.Y > room.Y + Tolerance)
            return $"needs {needed.X:F0} x {needed.Y:F0}, has {room.X:F0} x {room.Y:F0}";

        // A button may hang over the lower edge of its panel, but its text stays on the button, and nothing grows out sideways.
        var box = WorldBox(text.RectTransform);
        // True until the first ancestor with a graphic or a canvas has been checked. That one, the
        // carrier, limits the text in both directions; those further out limit it only sideways.
        // Ancestors without either, such as plain layout groups, are passed over and do not use up
        // the flag.
        var isCarrier = true;
        for (var around = text.Transform.Parent; around != null; around = around.Parent)
        {
            // What is scrolled lies outside until its turn comes.
            if (around.Object.Get<ScrollRect>() != null)
                break;
            if (around is not RectTransform place || around.Object.Get<Graphic>() == null && around.Object.Get<Canvas>() == null)
                continue;
            var edge = WorldBox(place);
            if (box.MinX < edge.MinX - Tolerance || box.MaxX > edge.MaxX + Tolerance
                || isCarrier && (box.MinY < edge.MinY - Tolerance || box.MaxY > edge.MaxY + Tolerance))
                return $"reaches from {box.Min} to {box.Max}, but {around.Object.Name} only from {edge.Min} to {edge.Max}";
            isCarrier = false;
        }
        return null;
    }

    static Rect WorldBox(RectTransform transform)
    {
        var rect = transform.Rect;
        // Two opposite corners are enough for the box, and the depth is dropped.
        var (min, max) = (transform.ToWorld(new Vector3(rect.Min, 0)), transform.ToWorld(new Vector3(rect.Max, 0)));
        return Rect.FromCorners(new(min.X, min.Y), new(max.X, max.Y));
    }
}
