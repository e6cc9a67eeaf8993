using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// The baked light along both lanes of a cell and along both edges of its road, kept beside its texture: what darkens or colours
/// the road does the same to who drives on it.
/// </summary>
sealed class LaneLight
{
    /// <summary>Metres from the middle of the road to that of a lane.</summary>
    public const float Lane = 2;

    // Metres of road that a vehicle's light is the mean of.
    const float Reach = 5;

    readonly Vector3[][] lines;
    readonly Vector4 area;

    /// <param name="area">Corner and 1 by size in x and z of what the map covers.</param>
    public LaneLight(Pixels map, Vector4 area)
    {
        this.area = area;
        var reach = (int)(Reach / 2 * area.Z * map.Width);
        lines = [Along(-2.7f * Lane), Along(-Lane), Along(Lane), Along(2.7f * Lane)];

        Vector3[] Along(float z)
        {
            var (row, line) = ((int)((z - area.Y) * area.W * map.Height) * map.Width, new Vector3[map.Width]);
            for (var column = 0; column < line.Length; column++)
                for (var other = column - reach; other <= column + reach; other++)
                {
                    var pixel = map.Data.AsSpan((row + Math.Clamp(other, 0, map.Width - 1)) * map.Channels, map.Channels);
                    var root = (pixel.Length == 1 ? new Vector3(pixel[0]) : new Vector3(pixel[0], pixel[1], pixel[2])) / 255;
                    line[column] += root * root / (2 * reach + 1);
                }
            return line;
        }
    }

    /// <summary>Of the red light, in which sun and shade differ most.</summary>
    public float Brightest => lines[1].Concat(lines[2]).Max(static light => light.X);

    /// <param name="x">In the cell.</param>
    public Vector3 At(float x, float z)
    {
        var line = lines[Math.Clamp((int)MathF.Floor(z / (2 * Lane)) + 2, 0, lines.Length - 1)];
        return line[Math.Clamp((int)((x - area.X) * area.Z * line.Length), 0, line.Length - 1)];
    }
}
