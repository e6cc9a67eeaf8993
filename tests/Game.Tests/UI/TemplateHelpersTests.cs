/*
 * Tests the layout helpers, masks, animations, toggles, sprite lists and other parts that
 * templates name in their XML. xUnit makes a new instance for each test, so each gets its own
 * Stage, which Dispose takes down again. A typical test builds a snippet with stage.Build, lets
 * game time pass with Frame or Run, and then compares sizes, colours or states with numbers worked
 * out by hand. Time moves on only through these calls, so their order and length decide what a
 * test sees.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Components;
using R3;
using Velmora.Engine.Animation;
using Velmora.Engine.Maths;
using Velmora.Engine.Reactive;
using Velmora.Engine.Scenes;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class TemplateHelpersTests : IDisposable
{
    sealed class ClosingWindow : Window;

    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Builds the snippet, lets two frames pass so that the layout can settle, and returns the
    /// first child of the root. The snippet therefore needs an outer element with at least one
    /// child that has a RectTransform; otherwise the index or the cast throws.
    /// </summary>
    RectTransform Inner(string template)
    {
        var made = stage.Build(template);
        stage.Game.Frame(2);
        return (RectTransform)made.Transform.Children[0];
    }

    /// <summary>
    /// The scalers work from a base of 1136 x 640: 2340 / 1136 = 2.06 when the width decides, and
    /// 1280 / 640 = 2 when matchWidthOrHeight is 1. With dontUpScale the factor stops at 1, but 568
    /// / 1136 = 0.5 still shrinks. The fitter shrinks below its minWidth, 300 / 400 = 0.75, and
    /// stays at 1 above it.
    /// </summary>
    [Theory]
    [InlineData("with='RectTransformScaler'", 2272, 1280, 2, 1136, 640)]
    [InlineData("with='RectTransformScaler'", 2340, 1080, 2.06f, 1136, 524.3f)]
    [InlineData("with='RectTransformScaler' matchWidthOrHeight='1'", 2340, 1280, 2, 1170, 640)]
    [InlineData("with='RectTransformOnlyScaler' dontUpScale='true' width='90' height='70'", 2272, 1280, 1, 90, 70)]
    [InlineData("with='RectTransformOnlyScaler' dontUpScale='true' width='90' height='70'", 568, 320, 0.5f, 90, 70)]
    [InlineData("with='RectTransformFitterByWidth' minWidth='400' left='0' right='0' height='70'", 300, 99, 0.75f, 300, 70)]
    [InlineData("with='RectTransformFitterByWidth' minWidth='400' left='0' right='0' height='70'", 500, 99, 1, 500, 70)]
    [InlineData("with='SafeArea'", 800, 600, 1, 800, 600)]
    public void A_part_follows_the_size_of_its_parent(string part, float across, float along, float scale, float width, float height)
    {
        var inner = Inner($"<Object width='100' height='100'><Object {part}/></Object>");

        ((RectTransform)inner.Parent!).Size = new(across, along);
        // The parent was resized by hand after the first layout, so the part has to notice the new
        // size by itself within these frames.
        stage.Game.Frame(2);

        Assert.Equal(scale, inner.LocalScale.X, 0.01f);
        Assert.Equal(width, inner.Width, 0.1f);
        Assert.Equal(height, inner.Height, 0.1f);
    }

    [Fact]
    public void A_page_follows_the_canvas_and_a_change_of_the_screen_is_told_once()
    {
        var page = Inner("<Row left='0' top='0'><Object with='CanvasSizeLayoutElement'/></Row>");
        List<Vector2> told = [];
        // Listening begins after Inner has run its frames, so the list holds only what the later
        // resize brings. Three frames follow that one resize, and a checker that spoke in each
        // frame would fill the list with three entries.
        using var listening = ResolutionChangeChecker.ScreenResolutionChanged.Subscribe(told.Add);

        stage.Game.Resize(2560, 1080);
        stage.Game.Frame(3);

        Assert.Equal(new(2560, 1080), page.Size);
        Assert.Equal([new Vector2(2560, 1080)], told);
    }

    [Fact]
    public void A_slanted_line_moves_its_children_sideways_and_others_can_tell_where_they_are()
    {
        var child = Inner("<Object with='UISkewLayoutGroup' angle='10' width='400' height='400'><Object centreY='100' width='20' height='20'/></Object>");

        var place = RectTransformUtils.GetLocalRectInRectangle(stage.Windows.MenuCanvas.RectTransform, child);

        // The child sits 100 above the centre of a group slanted by 10 degrees, so it moves
        // sideways by 100 * tan(10°) = 17.63 while its height stays the same.
        Assert.Equal(17.63f, place.Centre.X, 0.01f);
        Assert.Equal(100, place.Centre.Y, 0.01f);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_soft_mask_takes_the_pointer_from_what_it_cuts_off(bool dontClip, bool isHitOutside)
    {
        var picture = Inner(
            $"<Object with='SoftAlphaMask' dontClipMaskScalingRect='{dontClip}' width='100' height='100'><Image width='400' height='400'/></Object>");

        // The middle of the screen is at (960, 540). The first point is 30 to the right, inside
        // the mask's half width of 50. The second is 70 to the right, outside the mask but still
        // on the picture, whose half width is 200.
        Assert.Same(picture.Object, HitTest.At(new(990, 540)));
        Assert.Equal(isHitOutside, HitTest.At(new(1030, 540)) == picture.Object);
    }

    [Fact]
    public void The_borders_of_a_soft_mask_give_way_when_it_is_narrow()
    {
        var mask = stage.Build("<SoftAlphaMask width='100' height='300'/>").Get<SoftAlphaMask>()!;
        mask.AlphaMask = new(new Picture(200, 200, new byte[200 * 200 * 4]), new(0, 0, 200, 200), new(80, 20, 80, 40));

        var (_, borderMin, borderMax, _) = mask.CornersOn(stage.Windows.MenuCanvas);

        // The first two numbers are places, the last two texture coordinates. The height of 300
        // has room for both borders: -150 + 40 = -110 and 150 - 20 = 130. Across, 80 + 80 is more
        // than the width of 100, so the places move, while the coordinates remain 80 / 200 = 0.4
        // and 120 / 200 = 0.6. The vertical coordinate runs from the top: 1 - 40 / 200 = 0.8 and
        // 20 / 200 = 0.1.
        Assert.Equal(new(0, -110, 0.4f, 0.8f), borderMin);
        Assert.Equal(new(25, 130, 0.6f, 0.1f), borderMax);
    }

    [Fact]
    public void A_click_beside_the_panel_closes_the_window_and_one_on_it_does_not()
    {
        var window = stage.Windows.Show<ClosingWindow>();
        ((RectTransform)window.Transform).Fill();
        // The area is built on the stage first and then hung below the window, since it has to
        // close the window it belongs to.
        stage.Build("<Image with='CloseArea' left='0' right='0' top='0' bottom='0'><Image id='panel' with='ClickBlocker' width='400' height='400'/></Image>")
            .Transform.SetParent(window.Transform);
        stage.Game.Run(1);

        stage.Game.Click("panel");
        stage.Game.Run(1);
        Assert.True(window.IsShowing);

        // The panel reaches from 760 to 1160 across and from 340 to 740 in height, so a press at
        // (100, 100) meets the area around it.
        stage.Game.PressAt(new(100, 100));
        stage.Game.Release();
        stage.Game.Run(1);
        Assert.False(window.IsShowing);
    }

    [Fact]
    public void Children_take_turns_and_begin_anew_when_they_are_switched_on_again()
    {
        var switcher = stage.Build("<Object with='AnimatedChildrenSwitcher' showingTime='0.8' switchHalfTime='0.1'><Image/><Image/><Image/></Object>");
        // Each call goes on from where the last one stopped, so the results depend on the order of
        // the calls. An x stands for a child that is switched on.
        string After(double seconds)
        {
            stage.Game.Run(seconds);
            return string.Concat(switcher.Transform.Children.Select(static child => child.Object.ActiveSelf ? 'x' : '-'));
        }

        // One turn lasts 0.8 + 2 * 0.1 = 1 second. Starting at 0.5 and adding whole seconds puts
        // each look into the middle of a turn, away from the switching; the fourth look, at 3.5
        // seconds, finds the first child again.
        Assert.Equal(["x--", "-x-", "--x", "x--", "-x-"], [After(0.5), After(1), After(1), After(1), After(1)]);
        // The second child is showing at this point, so seeing the first one afterwards proves a
        // fresh start and not a continuation.
        switcher.ActiveSelf = false;
        switcher.ActiveSelf = true;
        Assert.Equal("x--", After(0.5));
    }

    [Fact]
    public void Movements_of_a_sequence_wait_for_each_other()
    {
        const string fade = "<Image with='TweenAnimation' kind='Fade' to='0 0' duration='1' ease='Linear'/>";
        var images = stage.Build($"<Object with='TweenSequence'>{fade}{fade}</Object>").GetAllBelow<Image>();

        // After 1.5 seconds the first fade of 1 second is over and the second is halfway, at 0.5.
        // Had both begun together, both would be at 0.
        stage.Game.Run(1.5);

        Assert.Equal(0, images[0].Alpha);
        Assert.Equal(0.5f, images[1].Alpha, 0.05f);
    }

    [Fact]
    public void A_movement_that_is_broken_off_goes_on_from_there()
    {
        var moving = stage.Build("<Image with='TweenAnimation' kind='Move' from='-100 0' duration='1' ease='Linear' restartsFromHere='true'/>");
        var place = (RectTransform)moving.Transform;
        stage.Game.Run(0.5);

        moving.ActiveSelf = false;
        moving.ActiveSelf = true;

        // Half of the way from -100 to 0 is -50, and switching off and on must not throw the
        // picture back to -100. The new run again takes a full second for what is left, so after
        // another half second it is at -25 and not yet at 0.
        Assert.Equal(-50, place.Shift.X, 5f);
        stage.Game.Run(0.5);
        Assert.Equal(-25, place.Shift.X, 5f);
    }

    [Fact]
    public void A_picture_bends_with_the_bones_below_it()
    {
        var picture = stage.Build("""
            <Image with='UISpriteSkinEffect' width='200' height='100'>
              <Object centreX='-100' centreY='0' width='2' height='2'/><Object centreX='100' centreY='0' width='2' height='2'/>
            </Image>
            """);
        ((RectTransform)picture.Transform.Children[1]).Shift = new(0, 40);
        stage.Game.Frame();
        var mesh = new UiMesh();
        // The quad brings corners only at the heights 0 and 1 of the texture. HeightAt looks for
        // corners at 0.5, and First throws if there are none, so the effect must also divide the
        // mesh before it bends it.
        mesh.AddQuad(new(-100, -50), new(100, 50), new(0, 0), new(1, 1), 0);

        picture.Get<Velmora.UI.Helpers.UISpriteSkinEffect>()!.ModifyMesh(mesh);

        float HeightAt(float u) => mesh.Vertices.ToArray().First(corner => corner.Uv == new Vector2(u, 0.5f)).Position.Y;
        // The left bone stays at 0 and the right one was raised by 40, so a point midway between
        // them rises by 20.
        Assert.Equal([0, 20, 40], [HeightAt(0), HeightAt(0.5f), HeightAt(1)], static (wanted, got) => Math.Abs(wanted - got) < 0.1f);
    }

    [Fact]
    public void A_button_glitters_only_while_it_can_be_pressed()
    {
        var button = stage.Build("<UIButton><UIRewardParticles id='_particles'/></UIButton>").Get<UIButton>()!;
        // The particles are looked for among inactive objects as well, because the button may
        // already have switched them off.
        var sparks = button.Object.GetBelow<UIRewardParticles>(alsoInactive: true)!.Object;

        button.Interactable = false;
        Assert.False(sparks.ActiveSelf);
        button.Interactable = true;
        Assert.True(sparks.ActiveSelf);
    }

    [Fact]
    public void An_animator_beside_a_toggle_shows_its_state()
    {
        var toggle = stage.Build("<UIToggle with='Animator' value='true'/>");
        var animator = toggle.Get<Animator>()!;
        animator.Use(AnimatorGraph.Parse("""
            <Animator><Parameter name='IsOn'/><State name='Off'><Way to='On' if='IsOn'/></State><State name='On'><Way to='Off' if='!IsOn'/></State></Animator>
            """));
        // The graph arrives after the toggle was built with its value, so the toggle is switched
        // off and on to pass its state to the animator again. The later change of IsOn needs no
        // such step, just a frame.
        toggle.ActiveSelf = false;
        toggle.ActiveSelf = true;
        Assert.Equal("On", animator.CurrentState);

        toggle.Get<UIToggle>()!.IsOn.Value = false;
        stage.Game.Frame();
        Assert.Equal("Off", animator.CurrentState);
    }

    [Fact]
    public void A_path_leads_through_its_points()
    {
        var thing = new SceneObject("thing").Transform;
        // The path is 10 + 10 = 20 long and takes 2 seconds at an even pace, so the corner is
        // reached after 1 second. The check there leaves some room, while the end must be exact
        // once 2.1 seconds have passed.
        thing.MoveAlong([new(10, 0, 0), new(10, 10, 0)], 2).With(Ease.Linear);

        stage.Game.Run(1);
        Assert.True(Vector3.Distance(new(10, 0, 0), thing.LocalPosition) < 0.3f, $"{thing.LocalPosition}");
        stage.Game.Run(1.1);
        Assert.Equal(new(10, 10, 0), thing.LocalPosition);
    }

    [Fact]
    public void Views_follow_a_map_by_its_keys()
    {
        var rows = stage.Build("<Column><Text/></Column>");
        using var map = new ReactiveMap<string, string> { ["a"] = "1", ["b"] = "2", ["c"] = "3" };
        using var views = new CollectionInstantiator<Text, string>();
        views.UpdateAndSubscribeReactive(rows.Transform, map, static (text, value) =>
        {
            text.Text = value;
            return Disposable.Empty;
        });
        // Joins the texts in the order of the objects in the column, so the string checks the
        // order of the views as well as their content. An empty text adds nothing to it.
        string Shown() => string.Concat(rows.GetAllBelow<Text>().Select(static text => text.Text));

        // Removing b leaves 1 and 3. Then d is added with 4, and c changes from 3 to 5 in its old
        // place, ahead of d, which gives 154.
        map.Remove("b");
        (map["d"], map["c"]) = ("4", "5");
        Assert.Equal("154", Shown());
        map.Clear();
        map["c"] = "6";
        Assert.Equal("6", Shown());
    }

    [Fact]
    public void Sprites_are_found_by_name_key_and_index()
    {
        var list = stage.Build("<AssetSpritesCacheAssets sprites='cash_1 bg-large_tier_1'/>").Get<AssetSpritesCacheAssets>()!;
        var keyed = stage.Build("<ItemRarityEnumSpritesDictionary sprites='Rare=gold_1 Rare=gold_2'/>").Get<ItemRarityEnumSpritesDictionary>()!;

        // The name is found in spite of different capitals. Indices start at 0, so 2 is past the
        // end of a list of two and gives null instead of an exception. A key that is named twice
        // collects its sprites in order, which makes gold_2 number 1 of Rare.
        Assert.Equal("bg-large_tier_1", list.GetSpriteByName("Bg-Large_Tier_1")?.Name);
        Assert.Null(list.GetSpriteByIndex(2));
        Assert.Equal("gold_2", keyed.GetSpriteByKeyAndIndex(CarItemRarityEnum.Rare, 1)?.Name);
        var quests = stage.Build("<DailyQuestTypeEnumSpritesDictionary sprites='WinCount=icons/quest_wincount'/>");
        Assert.Equal("icons/quest_wincount", quests.Get<DailyQuestTypeEnumSpritesDictionary>()!.GetSpriteByKey(DailyQuestType.WinCount)?.Name);
    }

    [Fact]
    public void A_text_takes_its_colour_from_the_toggle_around_it()
    {
        var toggle = stage.Build("<UIToggle value='true'><Text with='ToggleTextColorSwitcher' onColor='#FF0000' offColor='#0000FF'/></UIToggle>");
        var text = toggle.GetBelow<Text>()!;
        Assert.Equal(Colour.Parse("#FF0000"), text.Colour);

        // The first colour was there right after building; a change of the value is given one
        // frame to reach the text.
        toggle.Get<UIToggle>()!.IsOn.Value = false;
        stage.Game.Frame();
        Assert.Equal(Colour.Parse("#0000FF"), text.Colour);
    }

    [Fact]
    public void A_floating_word_flies_up_again_with_another_text()
    {
        var word = stage.Build("<Object with='UIFloatingText'><Text with='TweenAnimation' kind='Fade' to='0 0' duration='1' ease='Linear'/></Object>");
        var text = word.GetBelow<Text>()!;
        // Two seconds outlast the fade of one second, so the word is invisible before it restarts.
        // Half a second after the restart the alpha must be back at about 0.5, and the new text is
        // kept as a term.
        stage.Game.Run(2);
        Assert.Equal(0, text.Alpha);

        word.Get<UIFloatingText>()!.RestartAnimations("MAP/TRUCK_DEALER");
        stage.Game.Run(0.5);
        Assert.Equal(("MAP/TRUCK_DEALER", 0.5f), (text.Term, MathF.Round(text.Alpha, 1)));
    }

    /// <summary>
    /// Writes down each value it is asked to draw, so that the test can count the drawings of the
    /// base class.
    /// </summary>
    sealed class Tube : UIAbstractProgressBar
    {
        public List<float> Drawn { get; } = [];
        protected override void UpdateProgressBar(float value) => Drawn.Add(value);
    }

    [Fact]
    public void A_bar_is_drawn_anew_only_for_another_value()
    {
        var bar = new SceneObject("bar").Add<Tube>();
        (bar.Value, bar.Value, bar.Value) = (0.5f, 0.5f, 0.7f);
        // The leading 0 is drawn without a value being set. Of the three values set after it, the
        // second 0.5 equals the first and causes no drawing.
        Assert.Equal([0, 0.5f, 0.7f], bar.Drawn);
    }

    [Fact]
    public void Letters_like_neon_tubes_are_dark_inside_a_glow_of_their_colour()
    {
        // Checks the black letters for whichever style it is given and returns the colour of the
        // first effect, so the lines below need to compare only the glow.
        Colour GlowOf(Action<Text> apply)
        {
            var text = stage.Build("<Text text='100' size='50'/>").Get<Text>()!;
            apply(text);
            stage.Game.Frame();
            Assert.Equal([Colour.Black, Colour.Black], text.Gradient);
            return text.Effects[0].Colour;
        }
        Assert.True(GlowOf(TextFontMaterials.ApplyBlueOutlineAndGlow) is { B: > 0.9f, R: < 0.1f });
        Assert.True(GlowOf(TextFontMaterials.ApplyGreenOutlineAndGlow) is { G: > 0.9f, R: < 0.1f });
        Assert.True(GlowOf(TextFontMaterials.ApplyRedOutlineAndGlow) is { R: > 0.9f, G: < 0.1f });
    }

    [Fact]
    public void A_canvas_of_a_fixed_size_is_hit_where_it_is_seen()
    {
        var canvas = stage.Build("<Canvas with='HackGraphicRaycaster' resolution='960 540' left='0' top='0' right='0' bottom='0'><Image id='corner' with='ClickBlocker' left='900' bottom='500' width='60' height='40'/></Canvas>");
        stage.Game.Frame(2);
        // The canvas of 960 x 540 is shown at twice its size. The picture covers 900 to 960 by 500
        // to 540 in its units, hence 1800 to 1920 by 1000 to 1080 on the screen, where (1890,
        // 1050) lies. The point (930, 520) would hit only if the factor of 2 were forgotten.
        var own = canvas.Get<HackGraphicRaycaster>()!;
        // The window has 1920 x 1080 pixels, and the picture fills it.
        Assert.Equal("corner", own.HitTest(canvas.Get<Canvas>()!, new(1890, 1050))?.Name);
        Assert.Null(own.HitTest(canvas.Get<Canvas>()!, new(930, 520)));
    }

    [Fact]
    public void Bounds_take_in_only_what_was_asked_for()
    {
        var root = new SceneObject("root");
        root.Transform.Position = new(100, 0, 0);
        new SceneObject("solid", root.Transform).Add<Collider>().Centre = new(5, 0, 0);
        new SceneObject("trigger", root.Transform).Add<Collider>().IsTrigger = true;

        // Colliders are 1 wide by default. The trigger at 100 and the solid one at 100 + 5 = 105
        // together reach from 99.5 to 105.5, which is 6; without the trigger the centre is that of
        // the solid one alone.
        Assert.Equal(new(6, 1, 1), HelperFunctions.GetColliderBounds3D(root).Size);
        Assert.Equal(new(105, 0, 0), HelperFunctions.GetBounds3D(root, includeTrigger: false).Centre);
        Assert.Equal(new(new(100, 0, 0), new(100, 0, 0)), HelperFunctions.GetRendererBounds(root));
    }
}
