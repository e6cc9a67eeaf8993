using Drayline.Config;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>The samples of an engine at several speeds, and how they are mixed between two of them.</summary>
public sealed class TruckEngineSound
{
    public SoundsEnum MovingLoop { get; init; }
    public SoundsEnum TireSpin { get; init; }
    public SoundsEnum TireHandbrake { get; init; }

    /// <summary>From slow to fast, the engine pulling; <see cref="UnloadSounds"/> the same while it is pushed.</summary>
    public required IReadOnlyList<SoundsEnum> LoadSounds { get; init; }

    public required IReadOnlyList<SoundsEnum> UnloadSounds { get; init; }

    /// <summary>Over the way from one sample to the next, 0 to 1. The volumes also weigh load against no load.</summary>
    public required Curve EngineLowVolume { get; init; }

    public required Curve EngineHighVolume { get; init; }
    public required Curve EngineLowPitch { get; init; }
    public required Curve EngineHighPitch { get; init; }
}
