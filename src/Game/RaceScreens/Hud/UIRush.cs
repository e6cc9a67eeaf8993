/*
 * Draws glowing edges and streaks as plain coloured quads over the rect of its object. Flash and
 * IsBurning are the inputs; OnLateUpdate turns them into two strengths between 0 and 1 that fade
 * with time, and marks the mesh as changed. BuildMesh then only reads these strengths and the
 * running time, so the order within a frame is input, fading, drawing.
 */
using System.Numerics;
using Drayline.Physics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// What the corner of the eye sees of the driving: the picture's edges flash in the colour of a rating, and burn blue, with streaks
/// flying outwards, under nitrous. At rest it draws nothing.
/// </summary>
public sealed class UIRush : Shape
{
    // Seconds.
    const float FlashTime = 0.45f;
    const float BurnOutTime = 0.35f;

    const int Streaks = 44;

    static readonly Colour _nitrous = Colour.Parse("#3D9BFF"), _streak = Colour.Parse("#DDF1FF");

    Colour _flashColour;
    float _flash, _burn, _time;

    public UIRush() => CatchesPointer = false;

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    public bool IsBurning { get; set; }

    /// <summary>
    /// The strength jumps to 1, so a new rating replaces a flash that is still fading. Ratings that
    /// aren't listed get the red one.
    /// </summary>
    public void Flash(GearChangeRating rating) => (_flashColour, _flash) = (rating switch
    {
        GearChangeRating.Perfect or GearChangeRating.PerfectLaunch => Named("zoneGreen").WithAlpha(0.55f),
        GearChangeRating.Good or GearChangeRating.GoodLaunch or GearChangeRating.OkayLaunch => Named("headlight").WithAlpha(0.3f),
        _ => Named("zoneRed").WithAlpha(0.4f),
    }, 1);

    protected override void OnLateUpdate()
    {
        // Tested before the fading: the frame that brings the last strength down to 0 has marked
        // the mesh already, so an empty one is built before the work stops.
        if (_flash == 0 && _burn == 0 && !IsBurning)
            return;
        MarkMeshChanged();
        var seconds = Platform.Clock.DeltaTime;
        _time += seconds;
        // A frame of 0.045 s takes off 0.1. Max ends the fall at exactly 0, which the comparison
        // above needs.
        _flash = MathF.Max(0, _flash - seconds / FlashTime);
        _burn = IsBurning ? 1 : MathF.Max(0, _burn - seconds / BurnOutTime);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        if (_burn > 0)
        {
            // At full burn the alpha flickers between 0.36 and 0.48.
            AddEdges(mesh, _nitrous.WithAlpha(_burn * (0.42f + 0.06f * MathF.Sin(_time * 40))));
            AddStreaks(mesh);
        }
        // Squared, the flash drops quickly and then trails off: at half its time a quarter of the
        // alpha is left.
        if (_flash > 0)
            AddEdges(mesh, _flashColour.WithAlpha(_flashColour.A * _flash * _flash));
    }

    static void AddQuad(UiMesh mesh, Vector2 outerFrom, Vector2 outerTo, Vector2 innerTo, Vector2 innerFrom, Colour colour)
    {
        // The middle of the atlas's white patch, so that the vertex colours alone decide what is
        // seen.
        var white = Platform.Ui.Atlas.White.UvMin / 2 + Platform.Ui.Atlas.White.UvMax / 2;
        var (outer, inner) = (colour.ToRgba(), colour.WithAlpha(0).ToRgba());
        var quad = mesh.AddQuad();
        quad[0] = new() { Position = outerFrom, Uv = white, Colour = outer };
        quad[1] = new() { Position = outerTo, Uv = white, Colour = outer };
        quad[2] = new() { Position = innerTo, Uv = white, Colour = inner };
        quad[3] = new() { Position = innerFrom, Uv = white, Colour = inner };
    }

    // The four sides overlap in the corners, which rounds the glow.
    void AddEdges(UiMesh mesh, Colour colour)
    {
        var rect = RectTransform.Rect;
        var (across, up) = (new Vector2(rect.Width * 0.13f, 0), new Vector2(0, rect.Height * 0.1f));
        var (topLeft, bottomRight) = (new Vector2(rect.MinX, rect.MaxY), new Vector2(rect.MaxX, rect.MinY));
        AddQuad(mesh, rect.Min, topLeft, topLeft + across, rect.Min + across, colour);
        AddQuad(mesh, rect.Max, bottomRight, bottomRight - across, rect.Max - across, colour);
        AddQuad(mesh, topLeft, rect.Max, rect.Max - up, topLeft - up, colour);
        AddQuad(mesh, bottomRight, rect.Min, rect.Min + up, bottomRight + up, colour);
    }

    void AddStreaks(UiMesh mesh)
    {
        const float goldenAngle = 2.39996f, flightsASecond = 4.5f;
        var rect = RectTransform.Rect;
        for (var i = 0; i < Streaks; i++)
        {
            // Each flight of a streak has another direction.
            var flights = _time * flightsASecond + i * 0.37f;
            // The fraction is how far the flight has come, the whole part which flight it is.
            // Streak 1 at 2 s has 9.37 flights: 0.37 of the way, in direction (1 + 9 * 44) % 997 =
            // 397. The remainder keeps the angle small enough for a float to stay precise.
            var way = flights % 1;
            var (sin, cos) = MathF.SinCos((i + (int)flights * Streaks) % 997 * goldenAngle);
            var outwards = new Vector2(cos, sin) * rect.Size / 2;
            // The head moves faster than the tail, so a streak grows from 0.25 to 0.45 of the way
            // from the centre to the ellipse that fits the rect.
            var (tail, head) = (rect.Centre + outwards * (0.55f + 0.5f * way), rect.Centre + outwards * (0.8f + 0.7f * way));
            var side = new Vector2(-sin, cos) * (1.5f + i % 3);
            // The tail is given twice, which makes a triangle that narrows and clears towards the
            // centre. The alpha rises over the first quarter of the flight, so no streak pops up.
            AddQuad(mesh, head - side, head + side, tail, tail, _streak.WithAlpha(0.6f * _burn * MathF.Min(1, way * 4)));
        }
    }
}
