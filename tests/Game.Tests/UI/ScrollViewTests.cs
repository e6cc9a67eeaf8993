using Velmora.Engine.Reactive;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.UI;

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

    string Shown => string.Concat(content.Children.Where(cell => cell.Object.ActiveSelf).Select(cell => cell.Object.Get<LetterCell>()!.Data));

    [Fact]
    public void TheCellsFollowEveryChangeOfTheList()
    {
        var letters = new ReactiveList<string>(["a", "b", "c"]);
        view.ResetData(letters);
        Assert.Equal("abc", Shown);

        letters.RemoveAt(1);
        letters.Add("d");
        letters.Insert(0, "x");
        Assert.Equal("xacd", Shown);

        letters.Move(0, 2);
        letters[0] = "A";
        Assert.Equal("Acxd", Shown);

        letters.Clear();
        Assert.Equal("", Shown);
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
        Assert.Equal(200, view.Content.RectIn(snap.ScrollRect.Viewport).MaxX, 1f);
    }
}
