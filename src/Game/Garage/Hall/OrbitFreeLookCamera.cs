using System.Numerics;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using static Drayline.Core.Events.InteractionWindowEvents;

namespace Drayline.Core;

/// <summary>
/// Turns around the selected truck as the player drags, and by itself when left alone. The wheel brings it closer, up to
/// the inspection of the truck; a short click on another truck selects that.
/// </summary>
public sealed class OrbitFreeLookCamera(Component manager) : AbstractCameraController
{
    // Metres.
    const float ZoomRange = 3.4f;
    const float Lowest = 0.75f, Highest = 3.6f;

    /// <summary>Of the width of the screen: the truck has this much room between the panels.</summary>
    const float TruckShare = 0.48f;

    /// <summary>Degrees. Where the hall leaves too little room, a long truck rather grows than the picture bends.</summary>
    const float NarrowestView = 36, WidestView = 62;

    /// <summary>Metres closer for each notch of the wheel, which counts as 0.25.</summary>
    const float WheelSensitivity = 2.4f;

    /// <summary>Degrees for a drag over the whole width of the window, and parts of the height for one over its height.</summary>
    const float TurnSensitivity = 260, LiftSensitivity = 1.6f;

    /// <summary>Seconds until it turns by itself, and degrees a second from then on.</summary>
    const float AutoRotationDelay = 7, AutoRotationSpeed = 3.5f;

    /// <summary>Metres of zoom at which the inspection opens, and closes again.</summary>
    const float InspectionFrom = 1, InspectionUpTo = 0.5f;

    /// <summary>A click, and no look around: seconds, and pixels of the last movement.</summary>
    const float TapTime = 0.3f, TapMovement = 1.5f;

    readonly Random _random = new();
    float _turn, _lift = 0.5f, _radius, _radiusProposal;
    float _idleTime, _scroll, _autoRotationDirection = 1;
    bool _isHeld, _isBeingZoomed;
    Box _carLocalBounds = new(new(-1.3f, 0, -3.7f), new(1.3f, 3.8f, 3.7f));

    /// <summary>Metres from the truck.</summary>
    public float Radius { get; init; } = 9.2f;

    /// <summary>The hall is narrow: beside the truck the camera has only this part of the room that it has before it.</summary>
    public float Narrowness { get; init; } = 0.66f;

    /// <summary>Degrees around the truck and the height from 0 to 1, taken when the camera is switched on or reset.</summary>
    public (float Turn, float Lift)? StartAxisPosition { get; set; }

    /// <summary>Clicks select trucks, and zooming in opens the inspection.</summary>
    public bool IsRaycastsEnabled { get; set; }

    public bool TurnsByItself { get; set; } = true;

    /// <summary>Leaves the other trucks out, which would draw the eye from the one that is being changed.</summary>
    public bool ShowsOneTruck { get; set; }
    public override int HiddenLayers => ShowsOneTruck ? 1 << LayerMasks.VehicleLayer : 0;

    /// <summary>The spot of the truck that is looked at.</summary>
    public Vector3 Centre { get; set; }

    public override float BlendTime => 1;
    public override bool ScalesWithMenus => true;

    public void SetCarLocalBounds(Box bounds) => _carLocalBounds = bounds;

    /// <summary>Goes to the place of its orbit that lies in the direction of a point.</summary>
    public void ForceCameraPosition(Vector3 position)
    {
        var outwards = position - Centre;
        _turn = float.RadiansToDegrees(MathF.Atan2(-outwards.X / Narrowness, -outwards.Z));
        _lift = Math.Clamp((outwards.Y - Lowest) / (Highest - Lowest), 0, 1);
        Refresh(0);
    }

    public override void ResetCamera()
    {
        if (StartAxisPosition is { } start)
            (_turn, _lift) = start;
        ResetZoom();
        _radius = Radius;
        _idleTime = 0;
        Refresh(0);
    }

    public override void Activate()
    {
        base.Activate();
        ResetCamera();
        EventSystem<ShowHomeMenuEvent>.Subscribe(OnShowHomeMenu);
        EventSystem<InteractionWindowPointerDownEvent>.Subscribe(OnPointerDown);
        EventSystem<InteractionWindowPointerUpEvent>.Subscribe(OnPointerUp);
        EventSystem<InteractionWindowDragEvent>.Subscribe(OnDrag);
        EventSystem<InteractionWindowScrollEvent>.Subscribe(OnScroll);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _isHeld = false;
        _scroll = 0;
        EventSystem<ShowHomeMenuEvent>.Unsubscribe(OnShowHomeMenu);
        EventSystem<InteractionWindowPointerDownEvent>.Unsubscribe(OnPointerDown);
        EventSystem<InteractionWindowPointerUpEvent>.Unsubscribe(OnPointerUp);
        EventSystem<InteractionWindowDragEvent>.Unsubscribe(OnDrag);
        EventSystem<InteractionWindowScrollEvent>.Unsubscribe(OnScroll);
    }

    public override void Refresh(float deltaTime)
    {
        // After a long frame, as when the window was minimised, it goes on where it was.
        deltaTime = MathF.Min(deltaTime, 0.1f);
        CheckZoom();
        TurnByItself(deltaTime);
        _radius += (_radiusProposal - _radius) * (1 - MathF.Exp(-7 * deltaTime));

        var (sin, cos) = MathF.SinCos(_turn * MathF.PI / 180);
        var outwards = new Vector3(-sin * Narrowness, 0, -cos);
        var (aim, fieldOfView) = Frame(outwards * Radius);
        // Below the truck's middle, so that it stands above the buttons; close to it there are none.
        aim.Y = _carLocalBounds.Centre.Y * float.Lerp(0.72f, 0.9f, (Radius - _radius) / ZoomRange);
        var eye = Centre + outwards * _radius + Vector3.UnitY * float.Lerp(Lowest, Highest, _lift);
        Pose = new CameraPose(eye, Centre + aim, fieldOfView) { Near = FreeDistance(eye, Vector3.Normalize(Centre + aim - eye), fieldOfView) };
    }

    /// <summary>
    /// Benches and crates stand close round a truck. What is nearer than the truck and the nearest floor in the picture is left out.
    /// </summary>
    float FreeDistance(Vector3 eye, Vector3 sight, float fieldOfView)
    {
        const float margin = 0.3f, reference = 16 / 9f;
        // A narrow window shows more floor. A wide one leaves out no more than that of an old screen.
        var window = Platform.Device.ScreenSize;
        var aspect = window.Y > 0 ? Math.Clamp(window.X / window.Y, 0.1f, 4 / 3f) : reference;
        var lowerEdge = MathF.Tan(float.DegreesToRadians(fieldOfView / 2)) * reference / aspect;
        var free = eye.Y / (-sight.Y + MathF.Sqrt(1 - sight.Y * sight.Y) * lowerEdge);
        for (var corner = 0; corner < 8; corner++)
            free = MathF.Min(free, Vector3.Dot(Centre + _carLocalBounds.Corner(corner) - eye, sight) - margin);
        return MathF.Max(free, CameraPose.UsualNear);
    }

    /// <summary>Where to look from a place on the floor, and how wide, so that any truck fills the middle of the screen from any side.</summary>
    (Vector3 Aim, float FieldOfView) Frame(Vector3 eye)
    {
        var (min, max) = (_carLocalBounds.Min, _carLocalBounds.Max);
        var ahead = _carLocalBounds.Centre with { Y = 0 } - eye;
        var heading = MathF.Atan2(ahead.X, ahead.Z);
        var (left, right) = (0f, 0f);
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, z) = (corner % 2 == 0 ? min.X : max.X, corner < 2 ? min.Z : max.Z);
            var aside = MathF.IEEERemainder(MathF.Atan2(x - eye.X, z - eye.Z) - heading, MathF.Tau);
            (left, right) = (MathF.Min(left, aside), MathF.Max(right, aside));
        }
        var (sin, cos) = MathF.SinCos(heading + (left + right) / 2);
        // Seen from the front, it is the height that needs the room.
        var tangent = MathF.Max(MathF.Tan((right - left) / 2) / TruckShare * 9 / 16, max.Y / ahead.Length() * 1.05f);
        return (eye + new Vector3(sin, 0, cos) * ahead.Length(), Math.Clamp(MathF.Atan(tangent) * 360 / MathF.PI, NarrowestView, WidestView));
    }

    void TurnByItself(float deltaTime)
    {
        if (_isHeld || !TurnsByItself)
        {
            _idleTime = 0;
            return;
        }
        if (_idleTime == 0)
            _autoRotationDirection = _random.Next(2) * 2 - 1;
        _idleTime += deltaTime;
        // It gathers way, so that nobody sees it start.
        var way = Math.Clamp((_idleTime - AutoRotationDelay) / 2, 0, 1);
        _turn += AutoRotationSpeed * _autoRotationDirection * way * deltaTime;
    }

    void CheckZoom()
    {
        if (_scroll != 0)
        {
            _radiusProposal = Math.Clamp(_radiusProposal - _scroll * WheelSensitivity, Radius - ZoomRange, Radius);
            _scroll = 0;
        }
        var zoom = Radius - _radiusProposal;
        if (_isBeingZoomed && zoom <= InspectionUpTo)
        {
            _isBeingZoomed = false;
            MenuEventHelper.ShowHomeMenu();
        }
        else if (!_isBeingZoomed && zoom > InspectionFrom && IsRaycastsEnabled)
        {
            _isBeingZoomed = true;
            CameraFocusWeight = 1;
            MenuEventHelper.ShowTruckInspection();
        }
    }

    void ResetZoom()
    {
        _radiusProposal = Radius;
        _isBeingZoomed = false;
        CameraFocusWeight = 0;
    }

    void OnShowHomeMenu(ShowHomeMenuEvent _) => ResetZoom();

    void OnScroll(InteractionWindowScrollEvent gameEvent) => _scroll += gameEvent.PointerEventData!.Scroll.Y;

    void OnPointerDown(InteractionWindowPointerDownEvent gameEvent) =>
        _isHeld |= gameEvent.PointerEventData!.Button == Velmora.Engine.Input.PointerButton.Left;

    void OnDrag(InteractionWindowDragEvent gameEvent)
    {
        var window = Platform.Device.ScreenSize;
        var movement = gameEvent.PointerEventData!.Delta / window;
        _turn += movement.X * TurnSensitivity;
        _lift = Math.Clamp(_lift - movement.Y * LiftSensitivity, 0, 1);
    }

    void OnPointerUp(InteractionWindowPointerUpEvent gameEvent)
    {
        var pointer = gameEvent.PointerEventData!;
        if (pointer.Button != Velmora.Engine.Input.PointerButton.Left)
            return;
        _isHeld = false;
        if (!IsRaycastsEnabled || pointer.IsDragging || pointer.Delta.Length() > TapMovement
            || Platform.Clock.UnscaledTime - pointer.PressTime > TapTime
            || manager.Get<Camera>() is not { } eye)
            return;
        var window = Platform.Device.ScreenSize;
        var (origin, direction) = eye.Ray(pointer.PressPosition / window, window.X / window.Y);
        if (Rays.Cast(new Ray(origin, direction), 200, LayerMasks.VehicleMask, hitsTriggers: true) is { } hit)
            EventSystem<ColliderRayCastHit>.TriggerEvent(new ColliderRayCastHit { Collider = hit.Collider });
    }
}
