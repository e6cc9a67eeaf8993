/*
 * Keeps a chain of curves as one list of points, in the order anchor, control, control, anchor,
 * and can walk along it to give points at even distances. An open path of n segments has 3n + 1
 * points; a closed one has 3n, the last two being the control points of the segment that leads
 * back to the first anchor. All index arithmetic rests on this order, so every edit adds or
 * removes whole groups. With AutoSetControlPoints on, adding or moving an anchor recomputes the
 * control points around it.
 */
using System.Numerics;

namespace Drayline.UI.Helpers;

/// <summary>A chain of cubic Bézier curves. Every third point is an anchor; the two between them are control points.</summary>
public sealed class Path(Vector2 centre)
{
    readonly List<Vector2> _points = [centre - Vector2.UnitX, centre + new Vector2(-0.5f, 0.5f), centre + new Vector2(0.5f, -0.5f), centre + Vector2.UnitX];

    public Vector2 this[int index] => _points[index];
    /// <summary>Nothing in the game uses it today.</summary>
    public int NumPoints => _points.Count;
    /// <summary>
    /// Whole division serves both forms: an open path of 7 points has 2 segments, and the 9 points
    /// after closing it make 3.
    /// </summary>
    public int NumSegments => _points.Count / 3;

    public bool IsClosed
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                _points.AddRange([_points[^1] * 2 - _points[^2], _points[0] * 2 - _points[1]]);
            else
                _points.RemoveRange(_points.Count - 2, 2);
            // Closing makes the first and the last anchor neighbours, so the control points of
            // both are set again; opening parts them, and the ends are set on their own.
            if (value && AutoSetControlPoints)
            {
                AutoSetAnchorControlPoints(0);
                AutoSetAnchorControlPoints(_points.Count - 3);
            }
            else if (AutoSetControlPoints)
                AutoSetStartAndEndControls();
        }
    }

    /// <summary>Control points follow the anchors, so that the path is smooth.</summary>
    public bool AutoSetControlPoints
    {
        get;
        set
        {
            if (value && !field)
                AutoSetAllControlPoints();
            field = value;
        }
    }

    public void AddSegment(Vector2 anchor)
    {
        // Mirrors the last control point through the end anchor, so that the curve goes on
        // smoothly: (0.5, -0.5) about (1, 0) gives (1.5, 0.5).
        var control = _points[^1] * 2 - _points[^2];
        _points.AddRange([control, (control + anchor) / 2, anchor]);
        if (AutoSetControlPoints)
            AutoSetAllAffectedControlPoints(_points.Count - 1);
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void SplitSegment(Vector2 anchor, int segment)
    {
        // Goes in between the two control points of the segment, so each of them stays with its
        // old anchor. The zeros only hold places, which AutoSetAnchorControlPoints fills in either
        // branch.
        _points.InsertRange(segment * 3 + 2, [Vector2.Zero, anchor, Vector2.Zero]);
        if (AutoSetControlPoints)
            AutoSetAllAffectedControlPoints(segment * 3 + 3);
        else
            AutoSetAnchorControlPoints(segment * 3 + 3);
    }

    /// <summary>An open path keeps one segment at least, a closed one two. Nothing in the game uses it today.</summary>
    public void DeleteSegment(int anchorIndex)
    {
        if (NumSegments <= (IsClosed ? 2 : 1))
            return;
        // The last entry is the control point before anchor 0. Points 0 to 2 go and point 3
        // becomes the first anchor, so point 2, which leads to it, has to move there.
        if (anchorIndex == 0 && IsClosed)
            _points[^1] = _points[2];
        // An inner anchor goes with the control point on each side of it; an end of an open path
        // goes with the two next to it.
        _points.RemoveRange(anchorIndex == 0 ? 0 : anchorIndex == _points.Count - 1 && !IsClosed ? anchorIndex - 2 : anchorIndex - 1, 3);
    }

    public Vector2[] GetPointsInSegment(int segment) =>
        [_points[segment * 3], _points[segment * 3 + 1], _points[segment * 3 + 2], _points[LoopIndex(segment * 3 + 3)]];

    /// <summary>An anchor takes its control points along.</summary>
    public void MovePoint(int index, Vector2 position)
    {
        var (way, isAnchor) = (position - _points[index], index % 3 == 0);
        if (AutoSetControlPoints && !isAnchor)
            return;
        _points[index] = position;
        if (AutoSetControlPoints)
            AutoSetAllAffectedControlPoints(index);
        else if (isAnchor)
            foreach (var control in (ReadOnlySpan<int>)[index - 1, index + 1])
                if (Has(control))
                    _points[LoopIndex(control)] += way;
    }

    /// <param name="resolution">Tens of steps for each unit of length in which the curve is measured.</param>
    public Vector2[] CalculateEvenlySpacedPoints(float spacing, float resolution = 1)
    {
        // Written as a negation so that NaN is refused too. With a spacing of 0 the innermost loop
        // would not end.
        if (!(spacing > 0 && resolution > 0))
            throw new ArgumentOutOfRangeException(spacing > 0 ? nameof(resolution) : nameof(spacing), "Spacing and resolution of a path must be above 0.");
        List<Vector2> even = [_points[0]];
        var (previous, walked) = (_points[0], 0f);
        for (var segment = 0; segment < NumSegments; segment++)
        {
            var p = GetPointsInSegment(segment);
            // Estimates the arc length as the chord plus half the control polygon. A segment of
            // length 0 gets no steps, so nothing is divided by zero.
            var length = Vector2.Distance(p[0], p[3]) + (Vector2.Distance(p[0], p[1]) + Vector2.Distance(p[1], p[2]) + Vector2.Distance(p[2], p[3])) / 2;
            var divisions = (int)MathF.Ceiling(length * resolution * 10);
            for (var step = 1; step <= divisions; step++)
            {
                var point = Bezier.EvaluateCubic(p[0], p[1], p[2], p[3], (float)step / divisions);
                // The rest in walked carries over to the next step and segment. With spacing 1,
                // 0.8 walked and a step of 0.5 make 1.3: a point is set 0.3 back from here, and
                // 0.3 remains.
                for (walked += Vector2.Distance(previous, point); walked >= spacing; walked -= spacing)
                    even.Add(point + Direction(previous - point) * (walked - spacing));
                previous = point;
            }
        }
        return [.. even];
    }

    static Vector2 Direction(Vector2 way) => way == Vector2.Zero ? way : Vector2.Normalize(way);

    bool Has(int index) => IsClosed || index >= 0 && index < _points.Count;

    int LoopIndex(int index) => (index + _points.Count) % _points.Count;

    void AutoSetAllControlPoints()
    {
        for (var anchor = 0; anchor < _points.Count; anchor += 3)
            AutoSetAnchorControlPoints(anchor);
        AutoSetStartAndEndControls();
    }

    void AutoSetAllAffectedControlPoints(int anchorIndex)
    {
        for (var anchor = anchorIndex - 3; anchor <= anchorIndex + 3; anchor += 3)
            if (Has(anchor))
                AutoSetAnchorControlPoints(LoopIndex(anchor));
        AutoSetStartAndEndControls();
    }

    /// <summary>Both lie on a line through the anchor, each half as far from it as the neighbour on its side.</summary>
    void AutoSetAnchorControlPoints(int index)
    {
        var anchor = _points[index];
        var back = Has(index - 3) ? _points[LoopIndex(index - 3)] - anchor : Vector2.Zero;
        var ahead = Has(index + 3) ? _points[LoopIndex(index + 3)] - anchor : Vector2.Zero;
        // For an anchor at (0, 0) with neighbours at (-2, 0) and (4, 0) this is (-1, 0), and the
        // control points land on (-1, 0) and (2, 0).
        var direction = Direction(Direction(back) - Direction(ahead));
        if (Has(index - 1))
            _points[LoopIndex(index - 1)] = anchor + direction * back.Length() / 2;
        if (Has(index + 1))
            _points[LoopIndex(index + 1)] = anchor - direction * ahead.Length() / 2;
    }

    void AutoSetStartAndEndControls()
    {
        if (IsClosed)
            return;
        // Reads the inner control points, so it has to run after the anchors have set them.
        _points[1] = (_points[0] + _points[2]) / 2;
        _points[^2] = (_points[^1] + _points[^3]) / 2;
    }
}
