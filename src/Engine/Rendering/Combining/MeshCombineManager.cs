using System.Diagnostics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>Bakes all groups of scenery below its object; what is switched off is left out. Nothing in the game uses it today.</summary>
public sealed class MeshCombineManager : Component
{
    public void BakeAll()
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var grouper in Object.GetAllBelow<MeshCombineGrouper>())
            grouper.BakeAll();
        Log.Info(FormattableString.Invariant($"Baked time: {Stopwatch.GetElapsedTime(start).TotalSeconds:0.000} seconds"));
    }

    /// <summary>Shows everything as it was before.</summary>
    public void ClearAll()
    {
        foreach (var grouper in Object.GetAllBelow<MeshCombineGrouper>())
            grouper.ClearAll();
    }
}
