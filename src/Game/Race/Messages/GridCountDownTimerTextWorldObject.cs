/*
 * Shows the countdown as one picture out of a strip of ten. OnValue picks the frame from
 * CurrentTime and notes when it did so; OnLateUpdate derives the colour from that moment.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.UI.WorldObjects;

/// <summary>Amber figures that light up and glow out, then a green "GO".</summary>
public sealed class GridCountDownTimerTextWorldObject : AbstractGridCountDownTimerWorldObject
{
    // "GO" and 1 to 9, above each other.
    const string Figures = "tracks/signs/figures";
    const int FigureCount = 10;

    static readonly Colour _amber = new(1, 0.62f, 0.1f), _green = new(0.2f, 1, 0.4f);

    // Set in the scene.
    public SpriteRenderer _timerText = null!;

    float _shownAt;

    protected override void OnStart()
    {
        _timerText.Texture = Platform.Resources.Load<Texture>(Figures);
        _timerText.Prepare();
        _timerText.Enabled = false;
    }

    protected override void OnStarted() => OnValue();

    protected override void OnValue()
    {
        // From 10 upwards there is no figure, so the sign stays dark; the clamp below keeps the
        // frame within 0 to 9.
        _timerText.Enabled = CurrentTime < FigureCount;
        _timerText.ShowFrame(Math.Clamp(CurrentTime, 0, FigureCount - 1), FigureCount);
        _shownAt = Platform.Clock.Time;
    }

    /// <summary>
    /// Half a second after its start a figure is 0.5 * 0.35 = 17.5% of the way to black; it stops
    /// at 35%.
    /// </summary>
    protected override void OnLateUpdate() =>
        _timerText.Colour = CurrentTime > 0 ? Colour.Lerp(_amber, Colour.Black, Math.Clamp(Platform.Clock.Time - _shownAt, 0, 1) * 0.35f) : _green;
}
