/*
 * Checks dragging, gliding, end stops and normalized position of a ScrollRect in a game run by
 * HeadlessHost. The constructor puts a 400 x 300 view over ten images of 100 each, so 700 of the
 * content lies out of sight. Drag notes where the content starts and leaves the button down, and
 * Top tells how far the content has moved since. A test that wants the glide or the spring back
 * must release the button itself and run more frames.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class ScrollTests : UiTest
{
    readonly HeadlessHost game;
    readonly ScrollRect scroll;
    readonly Column content;

    public ScrollTests()
    {
        game = HeadlessHost.Start();
        Platform.Texts = new Localization("en");
        var canvas = Make<Canvas>(null);
        scroll = Sized<ScrollRect>(canvas, 400, 300);
        scroll.Object.Add<Image>();
        content = Make<Column>(scroll);
        (Rect(content).Left, Rect(content).Right, Rect(content).Top) = (0, 0, 0);
        for (var i = 0; i < 10; i++)
            Sized<Image>(content, 400, 100);
        game.Frame();
    }

    public override void Dispose()
    {
        game.Dispose();
        base.Dispose();
    }

    float Top => Rect(content).AnchoredPosition.Y - start;
    float start;

    /// <summary>
    /// Needs at least one frame, as the distance is divided by it. The loop makes one move more
    /// than that: the first stays where the press was, the last reaches the full distance.
    /// </summary>
    void Drag(float distance, int frames)
    {
        start = Rect(content).AnchoredPosition.Y;
        game.Input.MovePointer(new(960, 540));
        game.Frame();
        game.Input.Press(PointerButton.Left);
        for (var i = 0; i <= frames; i++)
        {
            game.Input.MovePointer(new Vector2(960, 540 + distance * i / frames));
            game.Frame();
        }
    }

    [Fact]
    public void TheContentFollowsTheFingerAndGlidesOn()
    {
        Drag(200, 20);
        // It takes hold where the drag begins, so it does not jump by the first step.
        Assert.Equal(190, Top, 1f);
        game.Input.Release(PointerButton.Left);
        game.Run(0.5);
        // The glide must add at least 60 to the 190 of the drag, without passing the 700 there
        // are.
        Assert.InRange(Top, 250, 700);
        game.Run(8);
        Assert.Equal(Vector2.Zero, scroll.Velocity);
    }

    [Fact]
    public void AnElasticEndGivesWayAndSpringsBackWhileAClampedOneHolds()
    {
        Drag(-200, 10);
        // The finger pulls 200 past the end, but the content follows only part of the way.
        Assert.InRange(Top, -150, -20);
        game.Input.Release(PointerButton.Left);
        game.Run(2);
        Assert.Equal(0, Top, 0.5f);

        scroll.Movement = ScrollMovement.Clamped;
        Drag(-200, 10);
        Assert.Equal(0, Top, 0.5f);
    }

    [Fact]
    public void ThePlaceIsTheUpperEndAtOneAndRestsWhenAllIsSeen()
    {
        Assert.Equal(1, scroll.VerticalNormalizedPosition, 0.001f);
        scroll.VerticalNormalizedPosition = 0;
        // Adding half the height turns the middle into the upper edge: 200 + 500 = 700, which is
        // 1000 of content less 300 of view.
        Assert.Equal(700, Rect(content).AnchoredPosition.Y - Rect(content).Height * -0.5f, 1f);

        scroll.Show((RectTransform)content.Transform.Children[0]);
        Assert.Equal(1, scroll.VerticalNormalizedPosition, 0.001f);

        // Goes backwards so that the remaining indices stay valid. Two images are left, 200 high
        // in a view of 300.
        for (var i = 9; i > 1; i--)
            content.Transform.Children[i].Object.DestroyNow();
        game.Frame();
        Assert.True(scroll.VerticalNormalizedPosition is 0 or 1);
    }

    [Fact]
    public void SwitchedOffItTakesNoDrag()
    {
        scroll.Enabled = false;
        Drag(200, 10);
        Assert.Equal(0, Top);
    }
}
