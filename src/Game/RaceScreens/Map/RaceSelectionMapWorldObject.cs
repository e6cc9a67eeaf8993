using System.Numerics;
using Drayline.UI.Helpers.ScrollView;
using Velmora.Engine.Input;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>
/// The map with the races of all tiers, below the windows. It moves with a drag and grows with the wheel, about the point under the
/// pointer. For the keyboard it follows the focus, and grows with plus and minus.
/// </summary>
public sealed class RaceSelectionMapWorldObject : Component
{
    /// <summary>How much of the way to the wished size is done in a second, as a factor of what is left.</summary>
    const float GlideSpeed = 14;

    /// <summary>A glide ends so near its goal, in square units: nobody waits for the last hair.</summary>
    const float EndDistance = 0.5f;

    const float KeyZoomStep = 0.25f;

    /// <summary>Units. The map comes after a focus that is nearer to the edge; else it stands, and with it the order of the marks.</summary>
    const float SeenMargin = 130;

    Canvas _canvas = null!;
    TiersScrollView _tiersScrollView = null!;
    ScrollSnap _scrollSnap = null!;
    float _zoom = float.NaN, _wantedZoom;
    Vector2 _focusPoint, _screenSize;
    Control? _focused;

    /// <summary>Units of the map that the window shows at zoom 0 and at zoom 1.</summary>
    public Vector2 FarView { get; set; } = new(1920, 1080);
    public Vector2 NearView { get; set; } = new(960, 540);

    public TiersScrollView TiersScrollView => _tiersScrollView;
    public ScrollSnap ScrollSnap => _scrollSnap;

    /// <summary>Off while a window covers all of it.</summary>
    public bool IsDrawn { set => _canvas.Enabled = value; }

    /// <summary>Marks face the player.</summary>
    public Quaternion WorldRotation => Quaternion.Identity;

    /// <summary>0 to 1.</summary>
    public float Zoom
    {
        get => float.IsNaN(_zoom) ? 0.5f : _zoom;
        set
        {
            value = Math.Clamp(value, 0, 1);
            _wantedZoom = value;
            if (_zoom == value)
                return;
            _zoom = value;
            UpdateView();
        }
    }

    RectTransform Content => _scrollSnap.ScrollRect.Content!;
    RectTransform Viewport => _scrollSnap.ScrollRect.Viewport;

    public void UpdateTiers() => TiersScrollView.UpdateTiers(WorldRotation);

    /// <summary>From the viewport's own place to what lies in the middle of the picture.</summary>
    public Vector3 GetWorldOffset() => Viewport.ToWorld(new(Viewport.Rect.Centre, 0)) - Viewport.Position;

    /// <summary>Brings a place to the middle of the picture, as far as the map reaches.</summary>
    public void FocusPoint(Vector3 world, ScrollSnapFocusType focusType, float speedFactor = 1.6f, float endDistance = EndDistance)
    {
        var point = world - GetWorldOffset();
        _scrollSnap.FocusPoint(new(point.X, point.Y), focusType, speedFactor, endDistance);
    }

    protected override void OnEnable()
    {
        ((CustomScrollRect)_scrollSnap.ScrollRect).WheelTurned += OnWheel;
        (_wantedZoom, IsDrawn) = (Zoom, true);
        UpdateView();
    }

    protected override void OnDisable() => ((CustomScrollRect)_scrollSnap.ScrollRect).WheelTurned -= OnWheel;

    protected override void OnUpdate()
    {
        if (_screenSize != Platform.Device.ScreenSize)
            UpdateView();
        FollowKeys();
        if (_zoom == _wantedZoom)
            return;
        var wanted = _wantedZoom;
        var left = wanted - Zoom;
        Zoom = MathF.Abs(left) < 0.002f ? wanted : Zoom + left * MathF.Min(1, GlideSpeed * Platform.Clock.UnscaledDeltaTime);
        _wantedZoom = wanted;
    }

    void FollowKeys()
    {
        var focus = Platform.Ui.Focus;
        if (focus.Current != _focused && (_focused = focus.Current) is { } control && focus.IsShown && control.Transform.IsBelow(Content)
            && !Viewport.Rect.Grow(-SeenMargin).Contains(Viewport.ToLocal(control.Transform.Position).AsVector2()))
            FocusPoint(control.Transform.Position, ScrollSnapFocusType.Lerp);

        var input = Platform.Input;
        var steps = (input.WasTyped(Key.Equal) || input.WasTyped(Key.PageUp) ? 1 : 0) - (input.WasTyped(Key.Minus) || input.WasTyped(Key.PageDown) ? 1 : 0);
        if (steps != 0 && Managers.Windows.LastWindow.CurrentValue is RaceSelectionWindow)
            ZoomAt(Platform.Device.ScreenSize / 2, steps * KeyZoomStep);
    }

    void OnWheel(PointerData pointer) => ZoomAt(pointer.Position, pointer.Scroll.Y);

    void ZoomAt(Vector2 screenPoint, float change)
    {
        if (_scrollSnap.IsSnap)
            return;
        _focusPoint = Content.ToLocal(new(screenPoint, Content.Position.Z)).AsVector2();
        _wantedZoom = Math.Clamp(_wantedZoom + change, 0, 1);
    }

    /// <summary>The smaller the part of the map that has to fill the window, the larger everything on it.</summary>
    void UpdateView()
    {
        var before = Content.ToWorld(new(_focusPoint, 0));
        // The map covers a window of any shape: a wide one sees less of its height, a narrow one less of its width.
        _screenSize = Platform.Device.ScreenSize;
        _canvas.Match = _screenSize.X / _screenSize.Y > FarView.X / FarView.Y ? 0 : 1;
        _canvas.ReferenceSize = Vector2.Lerp(FarView, NearView, Zoom);
        var moved = Content.ToWorld(new(_focusPoint, 0)) - before;
        if (!_scrollSnap.IsSnap && _scrollSnap.IsRunning)
            _scrollSnap.FocusPoint(new(Viewport.Position.X + moved.X, Viewport.Position.Y + moved.Y), ScrollSnapFocusType.Immediate);
    }
}
