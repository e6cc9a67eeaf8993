using System.Numerics;

namespace Drayline.UI;

/// <summary>A smooth way through three points, walked at an even pace.</summary>
public sealed class CurvedPath
{
    const int PiecesPerPart = 10;

    readonly Vector3[] _points = new Vector3[2 * PiecesPerPart + 1];
    readonly float[] _walked = new float[2 * PiecesPerPart + 1];

    public CurvedPath(Vector3 from, Vector3 through, Vector3 to)
    {
        // Beyond its ends the curve would go straight on.
        ReadOnlySpan<Vector3> knots = [2 * from - through, from, through, to, 2 * to - through];
        for (var i = 0; i < _points.Length; i++)
        {
            var part = Math.Min(i / PiecesPerPart, 1);
            _points[i] = Between(knots.Slice(part, 4), (float)(i - part * PiecesPerPart) / PiecesPerPart);
            if (i > 0)
                _walked[i] = _walked[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        }
    }

    /// <param name="part">0 at the beginning, 1 at the end.</param>
    public Vector3 At(float part)
    {
        var wanted = Math.Clamp(part, 0, 1) * _walked[^1];
        var next = Array.FindIndex(_walked, walked => walked >= wanted);
        if (next <= 0)
            return next == 0 ? _points[0] : _points[^1];
        return Vector3.Lerp(_points[next - 1], _points[next], (wanted - _walked[next - 1]) / (_walked[next] - _walked[next - 1]));
    }

    /// <summary>Catmull and Rom's curve between the two points in the middle.</summary>
    static Vector3 Between(ReadOnlySpan<Vector3> p, float t) => 0.5f * (2 * p[1] + (p[2] - p[0]) * t
        + (2 * p[0] - 5 * p[1] + 4 * p[2] - p[3]) * t * t + (3 * p[1] - p[0] - 3 * p[2] + p[3]) * t * t * t);
}
