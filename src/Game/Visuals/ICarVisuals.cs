using System.Numerics;
using Drayline.Customization;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>What a truck's looks are asked for by the view that shows or drives it. The rig hangs below that view.</summary>
public interface ICarVisuals
{
    SceneObject Object { get; }

    /// <summary>All that rides on the springs.</summary>
    SceneObject? BodyNode { get; }

    /// <summary>The hitch.</summary>
    Transform? AttachPoint { get; }

    /// <summary>A joint of the rig's own, of trailers that bend.</summary>
    TrailerJoint? InternalTrailerJoint { get; }

    /// <summary>The whole truck in the rig's space.</summary>
    Box LocalBounds { get; }

    /// <summary>Follows paint, parts and decals from now on.</summary>
    void SetVisuals(ICustomizationModel customization);

    /// <summary>Done when the next picture of the truck need not wait for its decals.</summary>
    Task DecalsArePainted();

    /// <summary>Raises the truck above the garage's other ones.</summary>
    void SetIsSelected(bool isSelected);

    void SetLightEnabledState(CarLightEnableStateEnum state);

    /// <summary>Smoke, flames and dust.</summary>
    void SetActiveAllParticleSystem(bool active);

    void SetAnimationState(AnimationStateEnum state);

    /// <param name="speed">Metres per second.</param>
    void SetPhysicsAnimationState(float speed, float clutch);

    /// <param name="angle">Degrees since the last step.</param>
    void UpdateWheelRotation(float angle, float frontSpin, float rearSpin);

    /// <summary>Lets the wheels follow the road.</summary>
    void UpdateWheelPosition(float deltaTime, float speed);

    /// <summary>Smoke follows the first value, flames the second; both from 0 to 1.</summary>
    void UpdateThrottleEffects(float throttle, float nitrous);

    void ResetTopPipesParticleSystem();

    /// <summary>Lets a trailer lie on that truck's fifth wheel or, where its body leaves no room, stand on a dolly behind it.</summary>
    void CoupleTo(ICarVisuals truck);

    /// <summary>By how much a trailer must move to hang on that truck.</summary>
    Vector3 GetTrailerAttachShift(ICarVisuals truck);
}

/// <summary>Makes trucks from their templates.</summary>
public interface ITruckTemplates
{
    /// <summary>None when there is no such truck; that is logged.</summary>
    ICarVisuals? InstantiateCar(string templateName, Transform parent);

    Task<ICarVisuals?> InstantiateCarAsync(
        string templateName, Transform parent, IProgress<float>? progress, CancellationToken token);
}

public enum AnimationStateEnum
{
    Garage,
    Preview,
    PreCountDown,
    CountDown,
    InRace,
    EndRace,
}

/// <summary>Groups of a truck's lamps.</summary>
[Flags]
public enum CarLightEnableStateEnum
{
    None = 0,
    DippedHeadlights = 1,
    HighBeamHeadlights = 2,
    Taillights = 4,
    ParkingLights = 8,
    TurningLights = 16,
    NeonLights = 32,
    DayLight = Taillights | TurningLights,
    GarageLight = DippedHeadlights | ParkingLights | NeonLights,
    NightLight = ~TurningLights,
}
