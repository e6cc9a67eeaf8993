using System.Numerics;

namespace Drayline.Core;

/// <summary>The way into the garage, as a driver sees it.</summary>
public interface IGarageEntrance
{
    Vector3 GetEntranceDoorPosition();

    Vector3 GetPreviewEndPointPosition();

    /// <summary>Height of the door's lower edge, metres.</summary>
    float DoorClearance { get; }

    /// <summary>By how much it rises in a second; negative while it closes.</summary>
    float DoorOpenSpeedMS { get; }
}
