namespace Drayline.Core;

/// <summary>Looks the player's truck in the face, and down the road when it is about to go.</summary>
public sealed class StartGameCamera(IRaceLines lines) : AbstractCameraController
{
    static readonly CameraPose face = new(new(8.6f, 1.15f, -5.9f), new(-4.2f, 2.25f, 0.9f));
    static readonly CameraPose road = new(new(-13, 3.4f, 0), new(10, 2.2f, 0));

    public override void Activate()
    {
        base.Activate();
        Pose = face.At(lines.GetStartLineWorldPosition());
    }

    public void ShowSecond(int remainSeconds)
    {
        if (remainSeconds <= 2)
            Pose = road.At(lines.GetStartLineWorldPosition());
    }
}
