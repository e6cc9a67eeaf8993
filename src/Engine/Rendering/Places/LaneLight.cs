using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>The baked light along both lanes of a cell, kept beside its texture: what darkens the road also darkens who drives on it.</summary>
sealed class LaneLight
{
    // Metres: the middle of a lane from that of the road, and the length of road that a vehicle's light is the mean of.
    const float Lane = 2, Reach = 5;

    readonly float[][] lanes;
    readonly Vector4 area;

    /// <param name="area">Corner and 1 by size in x and z of what the map covers.</param>
    public LaneLight(Pixels map, Vector4 area)
    {
        this.area = area;
        var reach = (int)(Reach / 2 * area.Z * map.Width);
        lanes = [Along(-Lane), Along(Lane)];

        float[] Along(float z)
        {
            var row = (int)((z - area.Y) * area.W * map.Height) * map.Width;
            float Light(int column) => MathF.Pow(map.Data[(row + Math.Clamp(column, 0, map.Width - 1)) * map.Channels] / 255f, 2);
            return [.. Enumerable.Range(0, map.Width).Select(column => Enumerable.Range(column - reach, 2 * reach + 1).Average(Light))];
        }
    }

    public float Brightest => lanes.Max(static lane => lane.Max());

    /// <param name="x">In the cell.</param>
    public float At(float x, float z)
    {
        var lane = lanes[z < 0 ? 0 : 1];
        return lane[Math.Clamp((int)((x - area.X) * area.Z * lane.Length), 0, lane.Length - 1)];
    }
}
