using System.Numerics;

namespace Drayline.Physics;

/// <summary>What a vehicle model moves through the world. Off-screen runs have none.</summary>
public interface ICarBody
{
    void Place(Vector3 position, Quaternion rotation);
}
