using System.Numerics;
using Drayline.MVVM;

namespace Drayline.Core;

/// <summary>Brings a new truck into the garage and waits for the door if it must.</summary>
public sealed class GaragePreviewCarController(GaragePreviewCarView carView, IGarageEntrance garage)
    : AbstractCarController<GaragePreviewCarView>(carView)
{
    /// <summary>Kilometres per hour.</summary>
    public const float MaxSpeedKPH = 4;

    const float Margin = 0.11f;

    // Air between roof and door, metres.
    const float RoofClearance = 0.05f;

    static readonly DriveUpStyle _intoTheGarage = new(Pedal: 0.03f, PedalWhenBraking: 1, NeutralWithin: 0.5f, NeutralBelow: 4);

    public float GetDistanceToPreviewEndPoint() => DistanceTo(garage.GetPreviewEndPointPosition());

    public float GetDistanceToDoor() => DistanceTo(garage.GetEntranceDoorPosition());

    public void UpdatePreviewPhysics(float deltaTime) =>
        DriveUpTo(MathF.Max(GetDistanceToPreviewEndPoint() - Margin, 0), SpeedLimit(), _intoTheGarage, deltaTime);

    float SpeedLimit()
    {
        var toDoor = GetDistanceToDoor();
        var missing = CarView.LocalBounds.Size.Y + RoofClearance - garage.DoorClearance;
        var doorSpeed = garage.DoorOpenSpeedMS;
        if (toDoor < 0 || missing <= 0 || doorSpeed == 0)
            return MaxSpeedKPH;
        if (doorSpeed < 0)
            return 0;
        // The speed at which the truck would be there just as the door is high enough.
        return toDoor / (missing / doorSpeed) * PhysicsConstants.METRES_SEC_TO_KPH >= MaxSpeedKPH ? MaxSpeedKPH : 0;
    }

    float DistanceTo(Vector3 point) => CarPhysics.CarPath.GetPosition(point) - CarView.GetCarForwardPathPosition();
}
