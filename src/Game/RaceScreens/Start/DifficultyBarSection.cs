/*
 * Paints border and inner image of one section from two observed values, its switch and its
 * colours, and repaints when either changes.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

public sealed class DifficultyBarSection : Component
{
    /// <summary>On the dark panels a white section would look lit, so the ones that are off are seen faintly.</summary>
    const float OffAlpha = 0.16f;

    public static readonly (Colour Border, Colour Inner) DisabledColor = (Colour.Parse("#E2E2E2"), Colour.White);

    Image _border = null!, _inner = null!;
    readonly Value<bool> _isOn = new(false);
    readonly Value<(Colour Border, Colour Inner)> _colors = new();

    public bool IsOn { get => _isOn.Value; set => _isOn.Value = value; }

    public void SetColors((Colour Border, Colour Inner) pair) => _colors.Value = pair;

    /// <summary>
    /// Until this runs, IsOn and SetColors only store their values; the images are painted from
    /// here on.
    /// </summary>
    protected override void OnStart() => _isOn.CombineLatest(_colors, static (isOn, colours) => (isOn, colours)).Subscribe(state =>
    {
        // A section that is off ignores its own colours but keeps them for when it is switched on.
        var (outer, middle) = state.isOn ? state.colours : DisabledColor;
        var alpha = state.isOn ? 1 : OffAlpha;
        (_border.Colour, _inner.Colour) = (outer.WithAlpha(alpha), middle.WithAlpha(alpha));
    });
}
