/*
 * Checks the list view that makes cells from a reactive list, the snapping that brings a page to
 * the middle, and the endless scroll area. The constructor builds a 400 wide view with 200 wide
 * cells, and the tests fill it through ResetData. Positions are read after frames have run,
 * because layout and scrolling need them. Pointer tests go through the headless game's input and
 * compare places on the screen.
 */
using System.Numerics;
using Drayline.UI;
using Velmora.Engine.Hosts;
using Velmora.Engine.Reactive;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.UI;

/// <summary>
/// The layout text in the constructor names LetterCell and LetterView, so renaming either class
/// means changing that text too.
/// </summary>
public sealed class LetterCell : AbstractScrollViewCell<string>;
public sealed class LetterView : AbstractScrollView<LetterCell, string>;

public sealed class ScrollViewTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();
    readonly LetterView view;
    readonly ScrollSnap snap;
    readonly Transform content;

    public ScrollViewTests()
    {
        var area = stage.Build("""
            <ScrollRect with="LetterView ScrollSnap" horizontal="true" vertical="false" width="400" height="100">
              <Row><LetterCell width="200" height="100"/></Row>
            </ScrollRect>
            """);
        (view, snap) = (area.Get<LetterView>()!, area.Get<ScrollSnap>()!);
        content = view.Content;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Joins the data of the active cells in child order, so it shows both the order and the number
    /// of visible cells. Inactive cells are skipped, as they may be kept for later use.
    /// </summary>
    string Shown => string.Concat(content.Children.Where(cell => cell.Object.ActiveSelf).Select(cell => cell.Object.Get<LetterCell>()!.Data));

    [Fact]
    public void TheCellsFollowEveryChangeOfTheList()
    {
        var letters = new ReactiveList<string>(["a", "b", "c"]);
        view.ResetData(letters);
        Assert.Equal("abc", Shown);

        // The list goes from abc to ac, then acd, then xacd.
        letters.RemoveAt(1);
        letters.Add("d");
        letters.Insert(0, "x");
        Assert.Equal("xacd", Shown);

        // Moving x to index 2 gives acxd, and replacing index 0 gives Acxd.
        letters.Move(0, 2);
        letters[0] = "A";
        Assert.Equal("Acxd", Shown);

        letters.Clear();
        Assert.Equal("", Shown);
        // Adding after Clear shows that the view still listens to the list.
        letters.Add("z");
        Assert.Equal("z", Shown);
    }

    [Fact]
    public void CellsAreUsedAgain()
    {
        view.ResetData(new ReactiveList<string>(["a", "b", "c", "d", "e"]));
        var made = content.Children.Count;

        view.ResetData(new ReactiveList<string>(["1", "2"]));
        view.ResetData(new ReactiveList<string>(["v", "w", "x", "y", "z"]));

        Assert.Equal("vwxyz", Shown);
        // Going from five cells to two and back to five must not create more objects than the
        // first filling did.
        Assert.Equal(made, content.Children.Count);
    }

    [Fact]
    public void ThePageThatIsAskedForComesToTheMiddleAndTheLastOneLeavesNoGap()
    {
        view.ResetData(new ReactiveList<string>(["a", "b", "c", "d", "e"]));
        stage.Game.Frame();

        snap.FocusTarget(view.GetCell(2).Transform, ScrollSnapFocusType.Immediate);
        Assert.Equal(0, snap.ScrollRect.Viewport.ToLocal(view.GetCell(2).Transform.Position).X, 1f);

        snap.FocusTarget(view.GetCell(4).Transform, ScrollSnapFocusType.Lerp);
        stage.Game.Run(4);
        Assert.False(snap.IsSnap);
        // The viewport reaches from -200 to 200. Centring the last cell would put the content's
        // right edge at 100 and leave a gap of 100, so scrolling stops with that edge at 200.
        Assert.Equal(200, view.Content.RectIn(snap.ScrollRect.Viewport).MaxX, 1f);
    }

    /// <summary>
    /// Each case starts on page c. A slow drag changes page once it passes half a cell, 100: -80
    /// stays on c, -130 goes to d. A drag of 20 within 3 frames turns one page in its direction,
    /// but not if flicks are switched off or it takes 30 frames.
    /// </summary>
    [Theory]
    [InlineData(-80, 30, true, "c")]
    [InlineData(-130, 30, true, "d")]
    [InlineData(-20, 3, true, "d")]
    [InlineData(20, 3, true, "b")]
    [InlineData(-20, 3, false, "c")]
    [InlineData(-20, 30, true, "c")]
    public void ADragEndsOnTheNearestPageAndAFlickOnTheNextOne(float way, int frames, bool knowsFlicks, string page)
    {
        view.ResetData(new ReactiveList<string>(["a", "b", "c", "d", "e"]));
        view.Object.Add<Image>();
        snap.UseFastSwipe = knowsFlicks;
        stage.Game.Frame(2);
        snap.FocusTarget(view.GetCell(2).Transform, ScrollSnapFocusType.Immediate);

        var middle = ScreenReader.PlaceOf(view.Object);
        stage.Game.Drag(middle, middle + new Vector2(way, 0), frames);
        stage.Game.Run(4);
        Assert.Equal(page, snap.Target!.Object.Get<LetterCell>()!.Data);
        Assert.Equal(middle.X, ScreenReader.PlaceOf(snap.Target.Object).X, 1f);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void AnEndlessListFollowsThePointerBeyondItsEndsWithoutAJump(int side)
    {
        var ring = stage.Build("""
            <InfinityScrollRect with="Image" horizontal="true" vertical="false" width="400" height="100" centreY="200">
              <Row left="0" top="0"><Image width="200" height="100"/><Image width="200" height="100"/><Image width="200" height="100"/></Row>
            </InfinityScrollRect>
            """).Get<InfinityScrollRect>()!;
        stage.Game.Frame(2);
        var cell = ring.Content!.Children[0].Object;
        var (middle, before) = (ScreenReader.PlaceOf(ring.Object), ScreenReader.PlaceOf(cell).X);

        // Once round, and a half cell more.
        stage.Game.PressAt(middle);
        for (var way = 20; way <= 720; way += 20)
        {
            stage.Game.Input.MovePointer(middle + new Vector2(side * way, 0));
            stage.Game.Frame();
            var shown = ring.Content.RectIn(ring.Viewport);
            // The content has to cover the viewport from -200 to 200 after every step, with 1
            // allowed for rounding.
            Assert.True(shown.MinX <= -199 && shown.MaxX >= 199, $"a gap after {way}");
        }
        // One round is three cells, 600, and a cell may have been carried round, so whole rounds
        // are taken off: a cell found at +100 instead of +700 differs by -600, which leaves 0. The
        // tolerance of 21 accepts a followed way of about 680 to 720.
        Assert.Equal(0, MathF.IEEERemainder(ScreenReader.PlaceOf(cell).X - before - side * 700, 600), 21f);
    }
}
