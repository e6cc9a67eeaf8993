/*
 * Drives the customization window of a headless game by pointer and keys, then compares the screen
 * with the selected truck's customization model, its cart and the stored profile. xUnit makes a
 * new instance for each test, so each gets its own garage stage, opened at the paints by the
 * constructor and ended by Dispose. The static helpers read through Managers at the moment of the
 * call, so they follow the current state and need a running stage. Input and game time go hand in
 * hand: the helpers run the clock after a press, so that the next step meets the result of the
 * last.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Customization;
using Drayline.Game.Tests.Garage;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.Customization;

public sealed class CustomizationWindowTests : IDisposable
{
    /// <summary>
    /// Positions of cells, not ids of parts. The main selection and the parked tabs share the
    /// order, so Pipes serves both Choose and ChooseParked; the part it changes is
    /// CustomizablePart.Tubes.
    /// </summary>
    const int Decals = 0, Paint = 1, Wheels = 2, Pipes = 3, Bumper = 7;
    const string Yes = "CharacterQuestionWindow/_buttonConfirm";

    readonly GarageStage stage = GarageStage.AtHome();

    public CustomizationWindowTests()
    {
        // The window has to be open before a test uses Window or the lists, hence the wait after
        // the click.
        stage.Click("MainWindow/_buttonPaints");
        stage.Settle();
    }

    HeadlessHost Game => stage.Game;
    static ICustomizationModel Look => Managers.Player.SelectedCarModel.CurrentValue!.CustomizationModel;
    static CustomizationWindow Window => Managers.Windows.GetWindow<CustomizationWindow>();
    /// <summary>
    /// Throws unless the decal editor is open with a layer selected, which is the state that
    /// AddLayer leaves behind.
    /// </summary>
    static DecalData Layer => Window.DecalEditor!.SelectedDecalLayer.CurrentValue!.Value;
    static DecalPose Pose => DecalPose.Of(Layer.Transform);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Takes the cell by its order below the list; an index past the last cell throws and so fails
    /// the test.
    /// </summary>
    void Choose(string list, int cell) => Press(Game.Find(list).GetAllBelow<CellButton>()[cell].Object);

    void ChooseParked(int tab) => Press(Game.Find("_parked").GetAllBelow<UIParkedScrollViewCell>()[tab].Object);

    /// <summary>
    /// Looks only at the direct children of a cell for an active mark. Comparing the result with a
    /// list such as [1] therefore also proves that no other cell is marked.
    /// </summary>
    IEnumerable<int> MarkedAsFitted(string list) => Game.Find(list).GetAllBelow<CellButton>().Index()
        .Where(static cell => cell.Item.Transform.Children.Any(static child => child.Object is { Id: "_fittedMark", IsActive: true }))
        .Select(static cell => cell.Index);

    /// <summary>
    /// Presses the spot on the screen where the target is, instead of calling it, and lets 0.8
    /// seconds pass for the window to follow.
    /// </summary>
    void Press(Velmora.Engine.Scenes.SceneObject target)
    {
        Game.PressAt(ScreenReader.PlaceOf(target));
        Game.Release();
        Game.Run(0.8);
    }

    void Keys(params Key[] keys)
    {
        // The 0.3 seconds after each key let its effect arrive before the next key is sent.
        foreach (var key in keys)
        {
            Game.Key(key);
            Game.Run(0.3);
        }
    }

    Vector2 PlaceOf(string path) => ScreenReader.PlaceOf(Game.Find(path));

    /// <summary>
    /// Ends with a new layer of the second variant selected in the editor but not yet applied.
    /// Callers that want it in the cart click the apply button themselves.
    /// </summary>
    void AddLayer()
    {
        Choose("_uiMainSelection", Decals);
        Choose("_uiDecalTypes", 0);
        Choose("_uiDecalVariants", 1);
    }

    /// <summary>Both clicks arrive before the question covers the button.</summary>
    void DoubleClickAndAgree(string path)
    {
        var button = Game.Find(path).Get<Velmora.Engine.UI.Button>()!;
        button.Submit();
        button.Submit();
        stage.Click(Yes);
        stage.Settle();
        // If the second click had raised a question of its own, that one would still be showing
        // here.
        Assert.False(Game.Shows(Yes));
    }

    [Fact]
    public void ALookIsBoughtOnceForTheTotalOfTheCartAndALayerComesOffForNothing()
    {
        var (cash, gold) = (Managers.Profiles.Current!.Silver, Managers.Profiles.Current.Gold);
        Choose("_uiMainSelection", Wheels);
        // The list has just been opened and nothing else was tried, so there is nothing to put in
        // the cart.
        Assert.False(Game.Shows("_buttonAddToCart"));
        Choose("_uiPartVariants", 1);
        stage.Click("_buttonAddToCart");
        Game.Run(0.5);
        Choose("_uiMainSelection", Paint);
        Choose("_uiPaintTypes", 2);
        stage.Click("_buttonAddToCart");
        Game.Run(0.5);
        AddLayer();
        // The move and the flip take the layer away from its first pose, so the comparisons at the
        // end cannot pass with a default placement.
        Game.Drag(PlaceOf("_positionHandleView"), PlaceOf("_positionHandleView") + new Vector2(37, 11));
        stage.Click("_flipEnabledToggle");
        var kept = Layer;
        stage.Click("_applyLayerButton");
        Choose("_uiDecalVariants", 2);
        stage.Click("_applyLayerButton");

        // Read before the purchase, because buying empties the cart that this sum belongs to.
        var total = Look.Cart.Cost.CurrentValue;
        DoubleClickAndAgree("_buyForCashButton");
        Assert.Equal((1, CarPaintTypeEnum.Metallic), (Look.PartsModel.RealParts[CustomizablePart.Wheels], Look.PaintModel.RealPaint.CurrentValue.PaintType));
        Assert.False(Game.Shows("_uiCustomizationCart"));

        // Cell 1 is the layer applied second, so the one that stays must be the kept layer.
        Press(Game.Find("_uiDecalLayers").GetAllBelow<UIDecalLayersScrollViewCell>()[1].Object);
        DoubleClickAndAgree("_removeLayerButton");
        Assert.Equal([kept], Look.DecalsModel.CurrentDecalLayers);
        // Cash falls by the total exactly once. A second sale from the double click, or a price
        // for taking the layer off, would show here.
        stage.AssertMoney(cash - total.Cash, gold);
        // The profile holds the pose as plain numbers, so the matrix is turned into the same form
        // first.
        Assert.Equal(DecalsModel.ToNumbers(kept.Transform), Managers.Profiles.Current.Trucks.Single().Decals.Single().Matrix4x4);
    }

    /// <summary>
    /// Follows three kinds of change: tried only, put in the cart, and dropped with the cart.
    /// Wheels are only tried, pipes and one decal go into the cart.
    /// </summary>
    [Fact]
    public void WhatIsOnlyTriedComesOffAndTheCartWaitsForTheNextVisit()
    {
        Choose("_uiMainSelection", Bumper);
        // A part that the truck's tier does not allow gives a hint and leaves the menu where it
        // was.
        Assert.Equal(("Only for trucks of tier 4 and up", MenuState.MainSelection), (stage.Text("HintWindow/_message"), Window.MenuState));

        Choose("_uiMainSelection", Wheels);
        Choose("_uiPartVariants", 2);
        Assert.Equal(2, Look.PartsModel.VisualParts[CustomizablePart.Wheels]);
        // The truck shows variant 2, yet the mark stays at 0: trying a part on does not move it.
        Assert.Equal([0], MarkedAsFitted("_uiPartVariants"));
        // Goes to the pipes by the tab, without adding the wheels to the cart, so the tried wheels
        // have to come off.
        ChooseParked(Pipes);
        Choose("_uiPartVariants", 1);
        stage.Click("_buttonAddToCart");
        Game.Run(0.5);
        Choose("_uiMainSelection", Pipes);
        // Pipes in the cart already count as fitted for the mark, although they are not paid for.
        Assert.Equal([1], MarkedAsFitted("_uiPartVariants"));
        Keys(Key.Escape);
        AddLayer();
        stage.Click("_applyLayerButton");
        // This second decal is never applied, so the two Escapes must drop it.
        Choose("_uiDecalVariants", 3);
        Keys(Key.Escape, Key.Escape);
        (int, int, int) Shown() => (
            Look.PartsModel.VisualParts[CustomizablePart.Wheels], Look.PartsModel.VisualParts[CustomizablePart.Tubes], Look.DecalsModel.CurrentDecalLayers.Count);
        // Wheels 0 because they were only tried, pipes 1 and one layer because they are in the
        // cart.
        Assert.Equal((0, 1, 1), Shown());

        MenuEventHelper.ShowSettingsWindow();
        stage.Settle();
        // Outside the window the truck wears only what is owned; the cart itself survives and
        // dresses it again on the return below.
        Assert.Equal((0, 0, 0), Shown());
        MenuEventHelper.ShowPaints();
        stage.Settle();
        Assert.Equal((0, 1, 1), Shown());

        // Row 1 is the decal, as the pipes were added before it. Pressing the row takes it out of
        // the cart and off the truck.
        Press(Game.Find("_uiCustomizationCart").GetAllBelow<UICustomizationCartScrollViewCell>()[1].Object);
        Assert.Equal((0, 1, 0), Shown());
        Keys(Key.Escape);
        // Leaving with pipes still in the cart raises a question, and agreeing empties the cart.
        stage.Click(Yes);
        Game.Until(() => Game.Shows("MainWindow/_buttonRace"));
        Assert.Equal(((0, 0, 0), true), (Shown(), Look.Cart.IsEmpty.CurrentValue));
    }

    [Fact]
    public void ABoughtDecalThatIsChangedBackCostsNothingAndIsNotBakedAgain()
    {
        AddLayer();
        stage.Click("_applyLayerButton");
        DoubleClickAndAgree("_buyForCashButton");
        // The first flip makes the layer differ from the bought one, which puts 1 change in the
        // cart. The second flip restores it, and the count must go back to 0.
        foreach (var inCart in (int[])[1, 0])
        {
            Press(Game.Find("_uiDecalLayers").GetAllBelow<UIDecalLayersScrollViewCell>()[0].Object);
            stage.Click("_flipEnabledToggle");
            stage.Click("_applyLayerButton");
            Assert.Equal(inCart, Look.Cart.Decals.Count);
        }

        Keys(Key.Escape, Key.Escape);
        // Paint is the local function below, which hides the cell index of the same name. It is
        // read before the Escape that leaves the window, to have the texture from before.
        var baked = Paint();
        Keys(Key.Escape);
        Game.Until(() => Game.Shows("MainWindow/_buttonRace"));
        Game.Run(0.5);
        // Compares the object, not its contents: a texture baked anew would fail even if it looked
        // the same.
        Assert.Same(baked, Paint());

        static Velmora.Engine.Rendering.Texture? Paint() => ((Drayline.Visuals.CarVisuals)GarageSceneController.Instance!.GetCurrentCarView!.CarVisuals!).PaintOverlay;
    }

    [Fact]
    public void ThePaintThatTheTruckWearsIsNotSoldAgainAndAnOwnColourStartsFromIt()
    {
        // As a paint was stored before: with a free colour that does not show.
        var worn = new PaintData(CarPaintTypeEnum.Atlas, 1, Velmora.Engine.Maths.Colour.Black);
        Look.PaintModel.SetRealPaint(worn);
        Choose("_uiMainSelection", Paint);
        Choose("_uiPaintTypes", 0);
        // The stored black must not matter: the paint is still recognised by its type and index 1.
        Assert.Equal(1, Look.PaintModel.CurrentPaint.CurrentValue.ColorIndex);
        Assert.Equal([1], MarkedAsFitted("_uiPaintColors"));
        Assert.False(Game.Shows("_buttonAddToCart"));

        Choose("_uiPaintColors", 0);
        // Cell 0 is tried first to show that the own colour starts from the worn paint and not
        // from the last one tried.
        Choose("_uiPaintColors", 5);
        Assert.Equal(MenuState.PaintCustom, Window.MenuState);
        Assert.Equal(PackedColour.Pack(worn.Info!.AlbedoColor), PackedColour.Pack(Look.PaintModel.CurrentPaint.CurrentValue.Color));
        var hue = Look.PaintModel.CurrentPaint.CurrentValue.Color.ToHsv().X;
        // Three steps of 0.01 each make the 0.03 that is checked below.
        Keys(Key.Right, Key.Right, Key.Right);
        Assert.Equal(hue + 0.03f, Look.PaintModel.CurrentPaint.CurrentValue.Color.ToHsv().X, 0.005f);

        Keys(Key.Escape, Key.Escape);
        // Leaving without buying brings back the whole stored value, its unseen black included.
        Assert.Equal(worn, Look.PaintModel.CurrentPaint.CurrentValue);
    }

    [Fact]
    public void TheHandleStaysUnderThePointerAndTheSticksTurnAndSize()
    {
        AddLayer();
        var (view, eye) = (Window.DecalEditor!.GarageCarView, Platform.Graphics.MainCamera!);
        var to = PlaceOf("_positionHandleView") + new Vector2(-60, -30);
        Game.PressAt(PlaceOf("_positionHandleView"));
        Game.Input.MovePointer(to);
        Game.Run(0.5);
        // Finds where the decal's axis meets the truck, then goes from truck space to the world,
        // to the viewport's 0 to 1 and to pixels. The result must lie within one pixel of the
        // pointer, as must the handle.
        var spot = eye.ToViewport(view.Transform.ToWorld(view.FindSpot(Pose.Axis)!.Value), 16 / 9f).AsVector2() * Game.ScreenSize;
        Assert.True(Vector2.Distance(to, spot) < 1 && Vector2.Distance(to, PlaceOf("_positionHandleView")) < 1, $"{to}, {spot}");
        Game.Release();

        var (size, stick) = (Pose.Size, PlaceOf("_scaleJoystickView"));
        Game.Drag(stick, stick + new Vector2(40, 0));
        // A sideways pull widens the decal and must leave its height alone.
        Assert.True(Pose.Size.X > size.X + 0.3f && MathF.Abs(Pose.Size.Y - size.Y) < 0.001f, $"{Pose.Size}");
        // Pulls down more often than needed, so that the height ends at its lower limit of 0.25.
        for (var i = 0; i < 3; i++)
            Game.Drag(stick, stick + new Vector2(0, -90));
        Assert.Equal(0.25f, Pose.Size.Y, 0.001f);

        // A quarter of the dial, against the clock: the decal's right edge points up.
        var dial = PlaceOf("_rotationJoystickView");
        // The pointer sweeps from about -5 to about 91 degrees round the dial, in 12 frames so
        // that the turn is followed in steps. The limit of 0.98 allows about 11 degrees off
        // upright.
        Game.Drag(dial + new Vector2(60, -5), dial + new Vector2(-1, 60), frames: 12);
        Assert.True(Vector3.Normalize(Pose.Right).Y > 0.98f, $"{Pose.Right}");

        stage.Click("_flipEnabledToggle");
        var up = Vector3.Normalize(Pose.Up);
        Choose("_uiDecalVariants", 3);
        // Another variant replaces the picture only: the flip and the upward direction carry over.
        Assert.True(Pose.IsFlipped && Vector3.Distance(up, Vector3.Normalize(Pose.Up)) < 1e-5f);
    }

    [Fact]
    public void TheKeyboardAloneChoosesAPaintAndPlacesDecalsUpToTheLimit()
    {
        Keys(Key.Right, Key.Return, Key.Return, Key.Right, Key.Return);
        Assert.Equal(1, Look.Cart.Paint.CurrentValue?.PaintData.ColorIndex);
        Keys(Key.Up);
        // Up leads from the list to the buy button; the next Up and Return then empty the cart
        // instead of buying.
        Assert.True(Game.Find("_buyForCashButton").Get<Velmora.Engine.UI.Button>()!.HasFocus);
        Keys(Key.Up, Key.Return);
        Assert.True(Look.Cart.IsEmpty.CurrentValue);
        Keys(Key.Left, Key.Return, Key.Return, Key.Return);
        var start = Window.DecalEditor!.GarageCarView.FindSpot(Pose.Axis)!.Value;
        Keys(Key.Right, Key.Right);
        // Two key steps move the spot along the truck by 2 to 8 hundredths in total, enough to see
        // and fine enough to aim.
        Assert.InRange(Window.DecalEditor.GarageCarView.FindSpot(Pose.Axis)!.Value.Z - start.Z, 0.02f, 0.08f);

        // In each round one Return applies the open layer and the other starts a new one. After 16
        // layers the last Return asks for a seventeenth and gets the hint.
        for (var layer = 0; layer < 16; layer++)
            Keys(Key.Return, Key.Return);
        Assert.Equal((16, 16), (Look.DecalsModel.CurrentDecalLayers.Count, Look.Cart.Decals.Count));
        Assert.Equal("No room left. Take a decal off first.", stage.Text("HintWindow/_message"));
    }

    [Fact]
    public void TheArrowsLeadToTheTabsAndBackIntoTheOpenList()
    {
        Keys(Key.Right, Key.Left, Key.Return, Key.Left);
        Assert.True(Game.Find("_parked").GetAllBelow<UIParkedScrollViewCell>().First().Button.HasFocus);
        Keys(Key.Right, Key.Right);
        // Single also fails when no cell or more than one has the focus.
        Assert.Equal(1, Game.Find("_uiDecalTypes").GetAllBelow<CellButton>().Index().Single(static cell => cell.Item.HasFocus).Index);
    }

    [Fact]
    public void ANarrowWindowShowsMoreAboveTheTruckAndNoDarknessBelowIt()
    {
        AddLayer();
        // Gives the height of the view direction at the middle of the lower screen edge. If it is
        // equal for 16:9 and 4:3, the extra view of the narrow window opens upward.
        float LowerEdge(int width, int height)
        {
            Game.Resize(width, height);
            Game.Frame(3);
            return Platform.Graphics.MainCamera!.Ray(new(0.5f, 0), width / (float)height).Direction.Y;
        }

        Assert.Equal(LowerEdge(1280, 720), LowerEdge(1024, 768), 0.001f);
    }

    [Fact]
    public void TheCameraFliesToAPartBehindABlockAndTheOrbitTakesOverWithoutAJump()
    {
        var cameras = GarageCameraManager.Instance!;
        // Submits directly and runs 3 frames only, because Choose would let 0.8 seconds pass and
        // could miss the blocker.
        Game.Find("_uiMainSelection").GetAllBelow<CellButton>()[Wheels].Submit();
        Game.Frame(3);
        Assert.True(Game.Shows("BlockerWindow"));
        Game.Run(1);
        Assert.False(Game.Shows("BlockerWindow"));

        var last = cameras.Shown.Position;
        Game.Key(Key.Escape);
        // Compares the camera's place from frame to frame. A cut from one camera to the other
        // would show as a single step above 0.15.
        for (var frame = 0; frame < 80; frame++, Game.Frame())
        {
            Assert.InRange(Vector3.Distance(last, cameras.Shown.Position), 0, 0.15f);
            last = cameras.Shown.Position;
        }
        Assert.True(cameras.OrbitFreeLookCamera.IsActive);
    }
}
