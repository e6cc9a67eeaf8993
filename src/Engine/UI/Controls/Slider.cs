/*
 * Turns a pointer's place or an arrow key into a number between two bounds, and shows it with a
 * track, a fill and a knob. Every change of the number runs through Set, which rounds, clamps,
 * refreshes and, if asked, tells listeners. Follow and ShowState use the same geometry in opposite
 * directions, so a change to one needs the matching change to the other. The parts are made in
 * OnWake; until then the number can be set, but ShowState returns at once.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Chooses a value by a knob on a leaning track.</summary>
public class Slider : Control, IDrag, IBeginDrag, ILayoutElement
{
    const float KnobWidth = 34, KnobHeight = 56, TrackHeight = 22, RingGap = 9;
    float value, min, max = 1;
    Shade? track, fill;
    Image? knob, ring;
    Colour[] range = [];

    public event Action<float>? ValueChanged;

    /// <summary>
    /// Moving a bound clamps the value again but raises no ValueChanged, even if the value had to
    /// move.
    /// </summary>
    public float Min { get => min; set { min = value; Set(this.value, false); } }
    public float Max { get => max; set { max = value; Set(this.value, false); } }

    /// <summary>Stops only at whole numbers.</summary>
    public bool WholeNumbers { get; set; }

    /// <summary>Share of the whole way that an arrow key goes.</summary>
    public float KeyStep { get; set; } = 0.05f;

    public float Value { get => value; set => Set(value, true); }

    /// <summary>Where the knob stands, 0 to 1.</summary>
    public float NormalizedValue
    {
        // An empty or reversed span gives 0 instead of dividing by zero. With bounds 0 and 10 a
        // value of 2.5 gives 0.25.
        get => max > min ? (value - min) / (max - min) : 0;
        // Here value is the setter's argument, not the field.
        set => Value = min + (max - min) * Math.Clamp(value, 0, 1);
    }

    /// <summary>Colours of the track from left to right; none fills it up to the knob.</summary>
    public IReadOnlyList<Colour> Range
    {
        get => range;
        set
        {
            // Copied, so later changes to the caller's list don't reach the track.
            range = [.. value];
            Refresh();
        }
    }

    protected override bool SinksWhenPressed => false;

    public void SetWithoutNotice(float newValue) => Set(newValue, false);

    void Set(float newValue, bool tells)
    {
        // Math.Clamp throws if its lower bound is above its upper one, which happens while Min is
        // set before Max. Min = 5 with max still 1 clamps to 5..5, so the value becomes 5.
        newValue = Math.Clamp(WholeNumbers ? MathF.Round(newValue) : newValue, min, MathF.Max(min, max));
        if (newValue == value)
            return;
        // Stored before the refresh and the event, so that listeners read the new value.
        value = newValue;
        Refresh();
        if (tells)
            ValueChanged?.Invoke(value);
    }

    public override void OnPointerDown(PointerData pointer)
    {
        base.OnPointerDown(pointer);
        if (IsPressed)
            Follow(pointer);
    }

    public void OnBeginDrag(PointerData pointer) { }
    public void OnDrag(PointerData pointer) => Follow(pointer);

    void Follow(PointerData pointer)
    {
        if (!IsInteractable || RectTransform.Canvas is not { } canvas || Platform.Ui.ToWorld(canvas, pointer.Position) is not { } point)
            return;
        var rect = RectTransform.Rect;
        // Measures to the knob's centre, which can travel the width less one knob. At width 334
        // the way is 300, so a pointer 92 from the left edge gives (92 - 17) / 300 = 0.25.
        NormalizedValue = (RectTransform.ToLocal(point).X - rect.MinX - KnobWidth / 2) / MathF.Max(1, rect.Width - KnobWidth);
    }

    protected internal override bool Steer(Vector2 side)
    {
        // A purely vertical move is reported as not used; a sideways one counts as used even at
        // the end of the track.
        if (side.X == 0)
            return false;
        Value += side.X * (WholeNumbers ? 1 : (max - min) * KeyStep);
        return true;
    }

    protected internal override void OnWake()
    {
        // The whole area takes the pointer, not only the track.
        var area = Object.Get<Image>() ?? Object.Add<Image>();
        area.Colour = Colour.Clear;
        Part<Panel>("frame", TrackHeight + 4, -2).Style = "well";
        track = Part<Shade>("track", TrackHeight);
        fill = Part<Shade>("fill", TrackHeight);
        foreach (var shade in new[] { track, fill })
            (shade.Slanted, shade.RunsDown) = (true, false);
        Object.Find("frame")!.Get<Panel>()!.Slanted = true;
        ring = Part<Image>("ring", TrackHeight + 2 * RingGap, -RingGap);
        (ring.Sprite, ring.Slanted) = (Platform.Ui.FindSprite("ui/focus_ring"), true);
        fill.Run(Colour.Parse("headlightLow"), Colour.Parse("headlight"));
        knob = Part<Image>("knob", KnobHeight);
        (knob.Sprite, knob.Slanted) = (Platform.Ui.FindSprite("ui/knob"), true);
    }

    T Part<T>(string name, float height, float side = 0) where T : Graphic, new()
    {
        var part = new SceneObject(name, Transform, transform: new RectTransform()).Add<T>();
        // The parts let the pointer through to the clear image that covers the whole slider.
        part.CatchesPointer = false;
        part.RectTransform.Height = height;
        (part.RectTransform.Left, part.RectTransform.Right) = (side, side);
        return part;
    }

    protected internal override void OnRectChanged() => ShowState();

    protected override void ShowState()
    {
        // The knob is made last in OnWake, so once it exists the ring does too.
        if (knob == null || track == null || fill == null)
            return;
        ring!.Object.ActiveSelf = ShowsFocus;
        track.Run(range.Length > 0 ? range : [Colour.Parse("#12161C")]);
        fill.Object.ActiveSelf = range.Length == 0;
        // Reverses Follow: 0.25 at width 334 gives 75, which puts the knob's centre and the right
        // end of the fill at 92.
        var at = NormalizedValue * MathF.Max(0, RectTransform.Width - KnobWidth);
        (fill.RectTransform.Left, fill.RectTransform.Right) = (0, RectTransform.Width - at - KnobWidth / 2);
        var place = knob.RectTransform;
        (place.AnchorMin, place.AnchorMax) = (new(0, 0.5f), new(0, 0.5f));
        place.SizeDelta = new(KnobWidth, KnobHeight);
        place.AnchoredPosition = new(at + KnobWidth / 2, 0);
        knob.Colour = IsPressed ? Colour.White * 0.85f : Colour.White;
    }

    int ILayoutElement.LayoutPriority => 1;
    void ILayoutElement.CalculateLayoutInput(int axis) { }
    float ILayoutElement.MinSize(int axis) => -1;
    float ILayoutElement.PreferredSize(int axis) => axis == 0 ? 300 : KnobHeight;
    float ILayoutElement.FlexibleSize(int axis) => -1;
}
