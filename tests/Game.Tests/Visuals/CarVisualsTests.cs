/*
 * Checks the truck model as the game shows it: size and direction, parts, lamps, smoke, wheels,
 * snapshots and the joint with a trailer. Create builds a near model below a shared view object,
 * and ModelOf supplies the player's data for tests that need a look. Most tests call one of the
 * rig's update methods and then read the scene objects below it. Smoke also depends on race events
 * sent through EventSystem, so their order relative to UpdateThrottleEffects matters.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.Visuals;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

public sealed class CarVisualsTests : IDisposable
{
    const string Truck = "T3_West_Horn_W48";

    readonly PlayerStage stage = new();
    readonly SceneObject view = new("view");

    public void Dispose() => stage.Dispose();

    CarVisuals Create(string truck = Truck) => TruckTemplates.Create(truck, view.Transform, isNear: true)!;

    /// <summary>
    /// Puts the truck into the player's data and returns the selected model. A model from an
    /// earlier call can still be changed afterwards, which the parts test relies on.
    /// </summary>
    CarModel ModelOf(string truck)
    {
        stage.Apply(PlayerStage.Truck(truck, "own"));
        return stage.Player.SelectedCarModel.CurrentValue!;
    }

    [Fact]
    public void TheNoseLooksAlongTheView()
    {
        var rig = Create();
        // Takes the bounds from the rig's space to the world and from there into the view's; with
        // these matrices the left factor is applied first. In the view, Z points forwards and Y
        // up.
        var box = rig.LocalBounds.Transform(rig.Transform.LocalToWorld * view.Transform.WorldToLocal);
        Assert.InRange(box.Size.Z, 6, 12);
        Assert.InRange(box.Size.X, 2.4f, 2.8f);
        Assert.InRange(box.Min.Y, -0.02f, 0.02f);
        // The origin lies at the front axle. A box from -6 to 1.5 passes, as 1.5 is less than 6; a
        // truck turned round would fail.
        Assert.True(box.Max.Z < -box.Min.Z, "Most of a truck lies behind its front axle.");
    }

    [Fact]
    public void PartsFollowTheCustomization()
    {
        var model = ModelOf(Truck);
        var rig = Create();
        rig.SetVisuals(model.CustomizationModel);
        // Changed after SetVisuals, so the rig must react to the model and not just read it once.
        // Index 2 switches on the third variant alone.
        model.CustomizationModel.PartsModel.SetVisualPart(CustomizablePart.Wheels, 2);
        model.CustomizationModel.PartsModel.SetVisualPart(CustomizablePart.Bumper, 1);

        Assert.All(rig.Wheels, wheel => Assert.Equal([false, false, true], wheel.WheelVariants.Select(variant => variant.ActiveSelf)));
        var bumpers = rig.BodyNode!.Find("Bumper")!.Transform.Children.Select(child => child.Object.ActiveSelf);
        Assert.Equal([false, true, false], bumpers);

        // A truck that another one has replaced is no longer followed.
        rig.SetVisuals(ModelOf("T1_Grendal_G63").CustomizationModel);
        model.CustomizationModel.PartsModel.SetVisualPart(CustomizablePart.Wheels, 1);
        // The new truck keeps its first wheels. Had the rig still listened to the old model, the
        // second variant would be on.
        Assert.Equal([true, false, false], rig.Wheels[0].WheelVariants.Select(variant => variant.ActiveSelf));
    }

    [Theory]
    [InlineData(CarLightEnableStateEnum.NightLight, true, true)]
    [InlineData(CarLightEnableStateEnum.GarageLight, true, false)]
    [InlineData(CarLightEnableStateEnum.DayLight, false, false)]
    public void LampsFollowTheirFlags(CarLightEnableStateEnum state, bool hasHeadlights, bool lightsTheRoad)
    {
        var rig = Create();
        rig.SetLightEnabledState(state);
        // The glow of the lamps and the light on the road are separate nodes, which lets the
        // garage have lit lamps without a pool of light.
        Assert.Equal(hasHeadlights, rig.BodyNode!.Find("GlowLampHead")!.ActiveSelf);
        Assert.Equal(lightsTheRoad, rig.BodyNode.Find("LightPool")!.ActiveSelf);
    }

    [Fact]
    public void ThrottleSmokeWaitsForTheCountdownAndEndsWithTheRace()
    {
        var rig = Create();
        rig.SetActiveAllParticleSystem(true);
        rig.UpdateThrottleEffects(1, 1);
        // Before the countdown event full throttle gives flames but no smoke.
        Assert.Equal(0, Running("Smoke"));
        Assert.True(Running("Flame") > 0);

        EventSystem<RaceCountDownGameEvent>.TriggerEvent();
        rig.UpdateThrottleEffects(1, 1);
        Assert.True(Running("Smoke") > 0);

        EventSystem<RaceFinishWinGameEvent>.TriggerEvent();
        // Both updates ask for the full effect again, to show that the finish overrules them and
        // not merely that nobody asked.
        rig.UpdateThrottleEffects(1, 1);
        rig.UpdateWheelSpin(1, 1);
        Assert.Equal(0, Running("Smoke") + Running("Flame") + Running("TyreSmoke"));
        Assert.True(Running("FinishSmoke") > 0);

        // Adds up the rates of the particle systems whose parent bears the name of the effect;
        // zero means that it is off.
        float Running(string effect) => rig.Object.GetAllBelow<ParticleSystem>()
            .Where(system => system.Transform.Parent!.Object.Name == effect).Sum(system => system.Rate);
    }

    /// <summary>
    /// The threshold itself does not smoke yet: 0.01 gives nothing, 0.011 does.
    /// </summary>
    [Theory]
    [InlineData(0.01f, false)]
    [InlineData(0.011f, true)]
    public void OnlyTheSpinningAxleSmokes(float spin, bool smokes)
    {
        var rig = Create();
        rig.SetActiveAllParticleSystem(true);
        // The first value belongs to the front axle and the second to the driven one behind, so
        // smoke may rise only there.
        rig.UpdateWheelSpin(0, spin);
        var smoking = rig.Object.GetAllBelow<ParticleSystem>().Where(system => system.Rate > 0 && system.Transform.Parent!.Object.Name == "TyreSmoke").ToList();
        Assert.Equal(smokes ? 2 : 0, smoking.Count);
        // The front axle is at the origin, so anything beyond -2 belongs to the rear.
        Assert.All(smoking, system => Assert.True(system.Transform.Position.Z < -2));
    }

    [Fact]
    public void RimsBlurOnlyAtSpeed()
    {
        var rig = Create();
        stage.Host.Frame();
        var dishes = rig.Object.Find("WheelBlur")!.Get<MeshRenderer>()!;
        rig.UpdateWheelRotation(5, 0, 0);
        Assert.False(dishes.Enabled);
        rig.UpdateWheelRotation(60, 0, 0);
        Assert.True(dishes.Enabled);
        // About as wide as the truck, because one mesh holds the dishes of both sides. Its lower
        // edge stays above the ground, inside the tyre.
        Assert.InRange(dishes.Bounds.Size.X, 2.2f, 2.8f);
        Assert.InRange(dishes.Bounds.Min.Y, 0.1f, 0.35f);
    }

    [Fact]
    public async Task APictureLeavesTheTruckAsItWas()
    {
        var rig = Create();
        // Away from the origin, so that a snapshot which moves the truck and resets it to zero is
        // noticed.
        view.Transform.Position = new(120, 0, -2);
        rig.SetIsSelected(true);
        rig.SetLightEnabledState(CarLightEnableStateEnum.NightLight);
        var before = (rig.Transform.Position, rig.Transform.Rotation);

        var picture = rig.GetSnapshotTexture(new(7, 1.5f, -1.5f), Quaternion.Identity, 64, 32);
        stage.Host.Until(() => picture.IsCompleted);

        // The host has already been pumped until the picture was finished, so this await only
        // fetches the result.
        Assert.Equal(64, (await picture)!.Width);
        Assert.Equal(before, (rig.Transform.Position, rig.Transform.Rotation));
        Assert.Equal(CarLightEnableStateEnum.NightLight, rig.CarLightEnableState);
        // Taking the picture must also leave the selection layer on every renderer.
        Assert.All(rig.CarRenderers, renderer => Assert.Equal(LayerMasks.SelectedVehicleLayer, renderer.Object.Layer));
    }

    [Fact]
    public void WheelsTurnForwardsOnBothSides()
    {
        var rig = Create();
        rig.UpdateWheelRotation(10, 0, 0);
        foreach (var wheel in rig.Wheels)
        {
            // Turns the up vector by the wheel's world rotation. After a small forward turn it
            // leans towards positive Z, by about 0.2 for 0.2 radians. World rotation makes both
            // sides comparable, however their pivots are set.
            var top = Vector3.Transform(Vector3.UnitY, wheel.WheelRotatePivot!.Transform.Rotation);
            Assert.True(top.Z > 0.1f, $"The top of {wheel.Object.Name} moves forwards.");
        }
    }

    [Fact]
    public void ATrailerMeetsItsTruck()
    {
        var truck = Create();
        var trailer = Create("T1_trailer_box");
        trailer.Transform.Position += trailer.GetTrailerAttachShift(truck);
        var gap = trailer.AttachPoint!.Position - truck.AttachPoint!.Position;
        // Height is left out: the attach points must meet in the ground plane, while their Y may
        // differ.
        Assert.True(new Vector2(gap.X, gap.Z).Length() < 0.001f, $"{gap}");
    }

    /// <summary>
    /// A name that climbs out of the models folder gives null rather than an exception.
    /// </summary>
    [Fact]
    public void ANameFromOutsideReachesNoOtherFile() =>
        Assert.Null(TruckTemplates.Create("../liveries/T1_Bulwark", view.Transform, isNear: true));
}
