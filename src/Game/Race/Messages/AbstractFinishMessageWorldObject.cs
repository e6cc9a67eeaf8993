using System.Numerics;

namespace Drayline.UI.WorldObjects;

/// <summary>
/// Tells above the finish who has won. The trucks are past the line in a moment, so it rides along before the camera; a unit of its
/// space is half the picture's height.
/// </summary>
public abstract class AbstractFinishMessageWorldObject : Component
{
    // Metres before the camera, and the place above the middle in half heights of the picture.
    const float Distance = 2;
    const float Height = 0.7f;

    CancellationTokenSource? _show;
    IDisposable? _riding;

    /// <summary>Ends when the message has played. A second call takes the place of the first.</summary>
    public abstract Task ShowFinishMessage(bool isLocalPlayerWin);

    /// <summary>Ends the show before this one. The token is cancelled by the next, and with the object.</summary>
    protected CancellationToken BeginShow()
    {
        _show?.Cancel();
        _show = new();
        RaceLinks.Audio.PlayUiSound(Config.SoundsEnum.RaceFinishAnimation, 1);
        return _show.Token;
    }

    protected override void OnEnable() => _riding = Platform.Loop.Add(Phase.Layout, RideAlong);

    protected override void OnDisable() => _riding?.Dispose();

    protected override void OnDestroy() => _show?.Cancel();

    // After the camera has moved.
    void RideAlong()
    {
        if (_show is null || Platform.Graphics.MainCamera is not { } camera)
            return;
        var halfHeight = Distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        var eye = camera.Transform;
        Transform.Position = eye.Position + Vector3.Transform(new(0, Height * halfHeight, Distance), eye.Rotation);
        Transform.Rotation = eye.Rotation;
        Transform.LocalScale = Vector3.One * halfHeight;
    }
}
