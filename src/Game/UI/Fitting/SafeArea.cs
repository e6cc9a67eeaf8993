/*
 * Turns the safe area and the screen size into anchors, as fractions of the screen, on enabling
 * and again in the frame in which either value has changed.
 */
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Keeps a panel that covers the screen out of camera holes and rounded corners.</summary>
public sealed class SafeArea : Component
{
    (Vector4 Area, Vector2 Screen) _lastSafeArea;

    protected override void OnEnable() => _ApplySafeArea();

    protected override void OnUpdate()
    {
        if (_lastSafeArea != (Debug.SafeArea, Platform.Device.ScreenSize))
            _ApplySafeArea();
    }

    void _ApplySafeArea()
    {
        // Without a canvas the values are not remembered, so a difference that OnUpdate sees stays
        // and it tries again.
        if (Transform is not RectTransform { Canvas: not null } rect)
            return;
        var (area, screen) = _lastSafeArea = (Debug.SafeArea, Platform.Device.ScreenSize);
        rect.AnchorMin = new Vector2(area.X, area.Y) / screen;
        rect.AnchorMax = new Vector2(area.X + area.Z, area.Y + area.W) / screen;
    }
}
