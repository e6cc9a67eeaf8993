using System.Numerics;
using Drayline.UI;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>Turns the handle, the two sticks and drags on the truck into poses of the selected layer.</summary>
public sealed class UIDecalLayerTransformHandle : Component
{
    // Metres.
    const float SmallestSize = 0.25f, LargestSize = 4, BodyTrim = 0.25f;

    /// <summary>For an inch of movement, at a sensitivity of 1.</summary>
    const float MetresPerInch = 5, DegreesPerInch = 50;

    const float FaintestHandle = 0.2f;
    const float HighestElevation = 89.9f;

    /// <summary>Share of a stick's reach. So near to its middle a small movement is a wide angle.</summary>
    const float DeadZone = 0.3f;

    // What an arrow key does, in units of the canvas, degrees and metres; and a notch of the wheel.
    const float MoveStep = 5, TurnStep = 1, OrbitStep = 2, SizeStep = 0.04f, WheelTurn = 5, WheelGrowth = 1.08f;

    UIDragTouchesHandlerWidget _dragTouchesHandlerWidget = null!;
    UIPositionHandleView _positionHandleView = null!;
    UIJoystickView _rotationJoystickView = null!, _scaleJoystickView = null!;
    SteeredControl _orbitKeys = null!;
    DashedFrame _frame = null!;
    RectTransform _floorFade = null!;
    Localized _hint = null!;
    CarDecalsDataFacade _editor = null!;

    /// <summary>What the projector goes round while the pointer is down on the truck.</summary>
    Vector3? _targetPoint;

    /// <summary>Below 0 the decal grows to the right.</summary>
    public Vector2 ScaleJoystickSensitivity { get; set; } = Vector2.One;

    /// <summary>Of a drag on the truck: round it, and up.</summary>
    public Vector2 RotationJoystickSensitivity { get; set; } = Vector2.One;

    SteeredControl HandleKeys => _positionHandleView.Get<SteeredControl>()!;
    Transform Truck => _editor.GarageCarView.Transform;

    DecalPose? Pose => _editor?.SelectedDecalLayer.CurrentValue is { } layer && DecalPose.IsSound(layer.Transform) ? DecalPose.Of(layer.Transform) : null;

    /// <summary>Follows the editor until the result is disposed.</summary>
    public IDisposable Init(CarDecalsDataFacade editor)
    {
        _editor = editor;
        var (touches, twist, scale) = (_dragTouchesHandlerWidget.DragTouches, _rotationJoystickView, _scaleJoystickView);
        return Disposable.Combine(
            _positionHandleView.IsDragging.Subscribe(isDragging => editor.IsPositionHandleDragging.Value = isDragging),
            _positionHandleView.ScreenPosition.Where(_ => _positionHandleView.IsDragging.CurrentValue).Subscribe(MoveTo),
            _dragTouchesHandlerWidget.Zoom.TwoWayBinding(editor.Zoom),
            touches.ObserveCount.Subscribe(OnTouchCount),
            touches.ObserveReplace.Where(_ => touches.Count == 1).Subscribe(touch =>
                Orbit(_targetPoint, touch.NewValue.Delta * RotationJoystickSensitivity * DegreesPerInch / Platform.Device.Dpi)),
            twist.JoystickAxisValue.Pairwise().Subscribe(values => Dial(values.Previous, values.Current)),
            scale.IsDragging.Select(isDragging => isDragging ? scale.JoystickAxisValue.Skip(1).Pairwise() : Observable.Empty<(Vector2 Previous, Vector2 Current)>())
                .Switch().Subscribe(values =>
                    Grow((values.Current - values.Previous) * ScaleJoystickSensitivity * new Vector2(-MetresPerInch, MetresPerInch) / Platform.Device.Dpi)));
    }

    /// <summary>The arrow keys move the layer.</summary>
    public void TakeFocus() => Platform.Ui.Focus.Current = HandleKeys;

    protected override void OnWake()
    {
        HandleKeys.Steered += steps => MoveTo(_positionHandleView.ScreenPosition.Value + steps * MoveStep * Transform.Scale.X);
        _orbitKeys.Steered += steps => Orbit(FindPivot(), -steps * OrbitStep);
        _rotationJoystickView.Steered += steps => Twist((steps.Y - steps.X) * TurnStep);
        _rotationJoystickView.Scrolled += notches => Twist(notches * WheelTurn);
        _scaleJoystickView.Steered += steps => Grow(steps * SizeStep);
        _scaleJoystickView.Scrolled += notches => GrowEvenly(MathF.Pow(WheelGrowth, notches));
        foreach (var control in (SteeredControl[])[HandleKeys, _orbitKeys, _rotationJoystickView, _scaleJoystickView])
            control.Submitted += () => _editor.ApplySelectedLayer();
    }

    protected override void OnUpdate()
    {
        var term = !Platform.Ui.Focus.IsShown ? "Customization/Editor/OrbitHint"
            : _orbitKeys.HasFocus ? "Customization/Editor/OrbitKeys" : "Customization/Editor/Keys";
        if (_hint.Term != term)
            _hint.Term = term;
    }

    protected override void OnEnable() => GarageCameraManager.Instance?.Updated += PlaceOnScreen;

    protected override void OnDisable() => GarageCameraManager.Instance?.Updated -= PlaceOnScreen;

    void Set(DecalPose pose)
    {
        if (_editor.SelectedDecalLayer.CurrentValue is { } layer && DecalPose.IsSound(pose.Matrix))
            _editor.TrySetSelectedLayerDecalData(layer with { Transform = pose.Matrix });
    }

    /// <summary>The handle sits where the decal's middle meets the truck, and the frame lies round it.</summary>
    void PlaceOnScreen(Camera camera)
    {
        if (Pose is not { } pose || !_editor.GarageCarView.Alive())
            return;
        var window = Platform.Device.ScreenSize;
        FadeFloor(camera, window);
        Vector2 OnScreen(Vector3 point) => camera.ToViewport(Truck.ToWorld(point), window.X / window.Y).AsVector2() * window;

        var centre = _editor.GarageCarView.FindSpot(pose.Axis) ?? _editor.GarageCarView.LocalBounds.Centre;
        if (!_positionHandleView.IsDragging.CurrentValue)
            _positionHandleView.ScreenPosition.Value = OnScreen(centre);
        for (var corner = 0; corner < 4; corner++)
            _frame.SetCorner(corner, OnScreen(centre + pose.Right * (corner is 1 or 2 ? 0.5f : -0.5f) + pose.Up * (corner < 2 ? 0.5f : -0.5f)));

        // The handle would hide a letter, so it fades over a decal of its own size.
        var shortest = MathF.Min(Vector2.Distance(OnScreen(centre), OnScreen(centre + pose.Right)), Vector2.Distance(OnScreen(centre), OnScreen(centre + pose.Up)));
        var handle = (RectTransform)_positionHandleView.Transform;
        _positionHandleView.Get<CanvasGroup>()!.Alpha = Math.Clamp(shortest / (handle.Width * handle.Scale.X) - 1.2f, FaintestHandle, 1);
    }

    /// <summary>The camera leaves out the floor near to it, which would end in a hard edge.</summary>
    void FadeFloor(Camera camera, Vector2 window)
    {
        var (ahead, up) = (camera.Transform.Position + camera.Transform.Forward * camera.Near, camera.Transform.Up);
        var edge = camera.ToViewport(ahead - up * ahead.Y / up.Y, window.X / window.Y).Y;
        _floorFade.Object.ActiveSelf = edge > 0;
        _floorFade.Shift = new(0, MathF.Floor(edge * ((RectTransform)Transform).Height));
    }

    /// <summary>Aims the decal along the line of sight through a pixel, unless that passes the body by.</summary>
    void MoveTo(Vector2 screenPoint)
    {
        if (Pose is not { } pose || Platform.Graphics.MainCamera is not { } camera
            || !_editor.GarageCarView.TryGetLocalBounds(CarVisuals.VehicleLayerEnum.Body, out var body))
            return;
        var window = Platform.Device.ScreenSize;
        var (eye, direction) = camera.Ray(screenPoint / window, window.X / window.Y);
        var sight = new Ray(Truck.ToLocal(eye), Vector3.Normalize(Vector3.TransformNormal(direction, Truck.WorldToLocal)));
        // The paint of a flat roof or a nose may lie outside the trimmed box.
        var inner = body.Grow(new(-BodyTrim));
        if ((_editor.GarageCarView.HitPaint(sight) ?? sight.Hit(inner.Min, inner.Max)) is not { } distance)
            return;
        var aimed = pose.AimedAt(sight.At(distance), sight.Direction);
        // A drag goes on beyond a window or a canvas, but a small step by keyboard would never get past one.
        if (!_positionHandleView.IsDragging.CurrentValue || _editor.GarageCarView.ShowsDecal(aimed))
            Set(aimed);
    }

    /// <summary>The stick is a dial: the decal turns by the angle that it sweeps.</summary>
    void Dial(Vector2 from, Vector2 to)
    {
        if (MathF.Min(from.Length(), to.Length()) > DeadZone * _rotationJoystickView.Reach)
            Twist(float.RadiansToDegrees(MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to))));
    }

    void Twist(float degrees)
    {
        if (Pose is { } pose && degrees != 0)
            Set(pose.Twisted(degrees));
    }

    void Grow(Vector2 metres)
    {
        if (Pose is { } pose)
            Set(pose.Scaled(Vector2.Clamp(pose.Size + metres, new(SmallestSize), new(LargestSize)) / pose.Size));
    }

    /// <summary>Keeps the proportions, and stops when the first edge is at its limit.</summary>
    void GrowEvenly(float factor)
    {
        if (Pose is not { Size: var size } pose)
            return;
        var (least, most) = (SmallestSize / MathF.Min(size.X, size.Y), LargestSize / MathF.Max(size.X, size.Y));
        Set(pose.Scaled(new(Math.Clamp(factor, MathF.Min(least, 1), MathF.Max(most, 1)))));
    }

    void OnTouchCount(int count)
    {
        _editor.IsRotationHandleDragging.Value = count > 0;
        if (count == 0)
            _targetPoint = null;
        else if (count == 1 && _targetPoint is null)
        {
            Platform.Ui.Focus.Current = _orbitKeys;
            Orbit(_targetPoint = FindPivot(), default);
        }
    }

    Vector3? FindPivot() => Pose is { } pose ? _editor.GarageCarView.FindSpot(pose.Axis) : null;

    /// <summary>The truck seems to turn with the pointer. The projector stays between level and straight above.</summary>
    void Orbit(Vector3? pivot, Vector2 degrees)
    {
        if (pivot is not { } centre || Pose is not { } pose)
            return;
        var elevation = Math.Clamp(pose.Elevation - degrees.Y, 0, HighestElevation);
        if (degrees.X != 0 || MathF.Abs(elevation - pose.Elevation) > 0.001f)
            Set(pose.Orbited(centre, degrees.X, elevation));
    }
}
