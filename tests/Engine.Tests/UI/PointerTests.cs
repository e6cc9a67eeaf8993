/*
 * Plays pointer and keyboard input against the interface and records who hears what. Input goes
 * into an InputState, whose BeginFrame makes it the current frame's input; then Pointer.Update or
 * Focus.Update hands it to the elements, and their witnesses write to the shared list heard. The
 * order of the entries is part of what is checked.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class PointerTests : UiTest
{
    readonly InputState input = new();
    readonly List<string> heard = [];

    sealed class Witness : Component, IPointerDown, IPointerUp, IPointerClick
    {
        public List<string> Heard { get; set; } = [];
        public void OnPointerDown(PointerData pointer) => Heard.Add($"{Object.Name} down");
        public void OnPointerUp(PointerData pointer) => Heard.Add($"{Object.Name} up");
        public void OnPointerClick(PointerData pointer) => Heard.Add($"{Object.Name} click");
    }

    /// <summary>
    /// Notes the distance from the press at the start of a drag and the step since the last frame
    /// during it, so that a test can tell the two apart.
    /// </summary>
    sealed class DragWitness : Component, IBeginDrag, IDrag, IEndDrag
    {
        public List<string> Heard { get; set; } = [];
        public void OnBeginDrag(PointerData pointer) => Heard.Add($"{Object.Name} begins at {pointer.Position.X - pointer.PressPosition.X}");
        public void OnDrag(PointerData pointer) => Heard.Add($"{Object.Name} by {pointer.Delta.X}");
        public void OnEndDrag(PointerData pointer) => Heard.Add($"{Object.Name} ends");
    }

    /// <summary>
    /// One frame of pointer input. The act comes before BeginFrame, so that the move and the button
    /// fall in the same frame.
    /// </summary>
    void Point(Vector2 at, Action? act = null)
    {
        input.MovePointer(at);
        act?.Invoke();
        input.BeginFrame();
        Platform.Ui.Pointer.Update(input, 0);
        Frame();
    }

    void Press(Vector2 at) => Point(at, () => input.Press(PointerButton.Left));
    void Release(Vector2 at) => Point(at, () => input.Release(PointerButton.Left));

    void Click(Vector2 at)
    {
        Press(at);
        Release(at);
    }

    Image Box(Component parent, string name, float size = 100)
    {
        var box = Sized<Image>(parent, size, size, name);
        box.Object.Add(new Witness { Heard = heard });
        return box;
    }

    /// <summary>
    /// The centre of a 1920 x 1080 screen, where a box lies that has not been moved.
    /// </summary>
    static readonly Vector2 Middle = new(960, 540);

    [Fact]
    public void TheNearestHandlerAboveTheTopmostPictureHears()
    {
        Box(Canvas, "below");
        var above = Box(Canvas, "above");
        // The label is topmost but has no handler, so the events climb to its parent. The box
        // below lies at the same spot and hears nothing.
        Sized<Image>(above, 50, 50, "label");

        Click(Middle);

        Assert.Equal(["above down", "above up", "above click"], heard);
    }

    [Fact]
    public void AReleaseElsewhereReachesThePressedOneWithoutAClick()
    {
        Box(Canvas, "box");
        Press(Middle);
        Release(new(5, 5));
        Assert.Equal(["box down", "box up"], heard);
    }

    [Fact]
    public void ADragTakesThePressAwayFromWhatLiesOnTheList()
    {
        var list = Sized<Image>(Canvas, 500, 500, "list");
        list.Object.Add(new DragWitness { Heard = heard });
        // The cell handles presses but not drags, so the press goes to the cell while a drag finds
        // the list above it.
        Box(list, "cell");

        Press(Middle);
        // Four pixels are still a press. At nine the drag begins: the cell hears an up without a
        // click, and the list hears a step of 9 - 4 = 5. The repeated point has no movement and
        // adds no entry.
        Point(Middle + new Vector2(4, 0));
        Assert.Equal(["cell down"], heard);
        Point(Middle + new Vector2(9, 0));
        Point(Middle + new Vector2(9, 0));
        Release(Middle + new Vector2(9, 0));

        Assert.Equal(["cell down", "cell up", "list begins at 9", "list by 5", "list ends"], heard);
    }

    [Fact]
    public void GroupsFiltersMasksAndCanvasesDecideWhatIsHit()
    {
        var below = Box(Canvas, "below");
        var group = Make<CanvasGroup>(Canvas);
        Rect(group).Size = new(300, 300);
        var cover = Sized<Image>(group, 300, 300, "cover");
        string? Hit() => HitTest.At(Middle)?.Name;

        // Being invisible does not let the pointer through; BlocksPointer decides that.
        group.Alpha = 0;
        Assert.Equal("cover", Hit());
        group.BlocksPointer = false;
        Assert.Equal("below", Hit());
        group.BlocksPointer = true;
        cover.CatchesPointer = false;
        Assert.Equal("below", Hit());
        cover.CatchesPointer = true;

        var mask = group.Object.Add<RectMask>();
        // The group now spans 50 to 350 from the centre, and the cover is moved back over the
        // middle. It still lies under the pointer, but outside the mask of its parent.
        Rect(group).AnchoredPosition = new(200, 0);
        Rect(cover).AnchoredPosition = new(-200, 0);
        Assert.Equal("below", Hit());
        mask.Enabled = false;
        Assert.Equal("cover", Hit());

        // A canvas of its own with a higher order lifts "below" over the cover. Switched off, it
        // takes its content out of the hit test.
        var own = below.Object.Add<Canvas>();
        (own.OverrideSorting, own.SortOrder) = (true, 1);
        Assert.Equal("below", Hit());
        own.Enabled = false;
        Assert.Equal("cover", Hit());
    }

    [Fact]
    public void ADeadButtonHearsOfThePressAndGivesNoClick()
    {
        var button = Sized<Button>(Canvas, 200, 88, "button");
        button.Object.Add(new Witness { Heard = heard });
        var clicks = 0;
        button.Clicked += () => clicks++;

        Click(Middle);
        button.Interactable = false;
        Click(Middle);
        button.Interactable = true;
        // The button itself is live again here, so the group above it is what holds back the third
        // click.
        Canvas.Object.Add<CanvasGroup>().Interactable = false;
        Click(Middle);

        Assert.Equal(1, clicks);
        Assert.Equal(3, heard.Count(line => line == "button down"));
    }

    [Fact]
    public void OfAGroupOfTogglesOneIsOn()
    {
        var group = Make<ToggleGroup>(Canvas);
        var toggles = Enumerable.Range(0, 3).Select(_ => Make<Toggle>(group)).ToArray();
        toggles[0].Value = true;

        // The first Submit moves the choice from toggle 0 to toggle 2. The second must not switch
        // off the only active one while AllowsNone is false.
        toggles[2].Submit();
        toggles[2].Submit();
        Assert.Equal([false, false, true], toggles.Select(t => t.Value));

        group.AllowsNone = true;
        toggles[2].Submit();
        Assert.Null(group.Active);
    }

    [Fact]
    public void TheKeyboardWalksFromControlToControlAndPresses()
    {
        var buttons = Enumerable.Range(0, 4).Select(i =>
        {
            var button = Sized<Button>(Canvas, 200, 80, $"b{i}");
            // Two columns and two rows: b0 and the dead b1 on top, b2 and b3 below them.
            Rect(button).AnchoredPosition = new(i % 2 * 300, i / 2 * -150);
            button.Clicked += () => heard.Add(button.Object.Name);
            return button;
        }).ToArray();
        buttons[1].Interactable = false;
        // The key is released in a frame of its own, so that the next press of the same key counts
        // as new.
        void Type(Key key)
        {
            input.Press(key);
            input.BeginFrame();
            Platform.Ui.Focus.Update(input);
            input.Release(key);
            input.BeginFrame();
            Frame();
        }
        Frame();

        // The first Down takes b0, and Tab skips the dead b1 and goes to b2. Nothing lies below
        // b2, Right reaches b3, and Up passes over b1 to b0.
        foreach (var key in new[] { Key.Down, Key.Return, Key.Tab, Key.Return, Key.Down, Key.Right, Key.Return, Key.Up, Key.Return })
            Type(key);

        Assert.Equal(["b0", "b2", "b3", "b0"], heard);

        // A corner of the screen is not what comes after the last button of a row.
        var corner = Sized<Button>(Canvas, 60, 60, "corner");
        // The corner button is 40 further right than b3 but 550 higher, so a second Right must
        // leave the focus on b3.
        Rect(corner).AnchoredPosition = new(340, 400);
        corner.Clicked += () => heard.Add("corner");
        Frame();
        foreach (var key in new[] { Key.Right, Key.Right, Key.Return })
            Type(key);
        Assert.Equal("b3", heard[^1]);
    }

    [Fact]
    public void AFieldTakesWhatItAcceptsUpToItsLength()
    {
        var field = Sized<InputField>(Canvas, 400, 80);
        (field.MaxLength, field.Capitals, field.Accepts) = (5, true, char.IsLetter);
        // The click gives the field the focus, without which the typed text would not reach it.
        Click(Middle);
        void Type(string text, Key? key = null)
        {
            input.Type(text);
            if (key is { } pressed)
                input.Press(pressed);
            input.BeginFrame();
            Platform.Ui.Focus.Update(input);
            if (key is { } held)
                input.Release(held);
        }
        string? submitted = null;
        field.Submitted += text => submitted = text;

        // The digit is refused, leaving ABC. Left puts the caret before C, where X and Y fit and Z
        // goes over the limit of 5: ABXYC. Backspace takes the Y, and Return submits ABXC and ends
        // the input, so "q" is lost.
        Type("ab1c");
        Type("", Key.Left);
        Type("xyz");
        Type("", Key.Backspace);
        Type("", Key.Return);
        Type("q");

        Assert.Equal("ABXC", field.Text);
        Assert.Equal("ABXC", submitted);
    }
}
