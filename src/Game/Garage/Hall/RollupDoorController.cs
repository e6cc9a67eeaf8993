using Drayline.Config;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>The door through which new trucks come. It tells how much room there is below it.</summary>
public sealed class RollupDoorController : Component
{
    /// <summary>Metres between the floor and the lower edge, which never comes down quite, and how far it rises.</summary>
    const float ShutClearance = 0.83f, Travel = 3.75f;

    /// <summary>Seconds from shut to open.</summary>
    const float OpeningTime = 3.6f;

    BakedPlace? _hall;
    float _direction, _progress, _previousClearance = ShutClearance;

    /// <summary>Metres.</summary>
    public float Clearance { get; private set; } = ShutClearance;

    /// <summary>By how much the opening grows in a second; below 0 while the door closes.</summary>
    public float OpenSpeedMS { get; private set; }

    public void Open(bool immediate) => Move(1, immediate);
    public void Close(bool immediate) => Move(-1, immediate);

    void Move(float direction, bool immediate)
    {
        _direction = direction;
        if (immediate)
            _progress = direction > 0 ? 1 : 0;
        else if (direction > 0 && _progress < 1)
            SimpleAudioManager.Instance?.PlayEnvironmentSound(SoundsEnum.ElevatorDoor, 1, loop: false, restart: true);
        Show();
    }

    protected override void OnLateUpdate()
    {
        var deltaTime = Platform.Clock.DeltaTime;
        _progress = Math.Clamp(_progress + _direction * deltaTime / OpeningTime, 0, 1);
        Show();
        OpenSpeedMS = deltaTime > 0 ? (Clearance - _previousClearance) / deltaTime : 0;
        _previousClearance = Clearance;
    }

    void Show()
    {
        // It starts and stops gently.
        Clearance = ShutClearance + Travel * _progress * _progress * (3 - 2 * _progress);
        _hall ??= Transform.Parent?.Object.GetBelow<BakedPlace>();
        if (_hall is not null)
            _hall.DoorLift = Clearance - ShutClearance;
    }
}
