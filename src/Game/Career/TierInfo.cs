using System.Numerics;
using Velmora.Engine.Maths;

namespace Drayline.Config;

/// <summary>How the race map and the windows before a race show a tier. Lengths are units of the map.</summary>
[Serializable]
public sealed class TierInfo
{
    public string Name = "";
    public Colour TierColor = Colour.White;

    /// <summary>The tier has a panel on the map.</summary>
    public bool Visible;

    /// <summary>A team with a boss waits for the player.</summary>
    public bool ShowOpponentTeam;

    public List<TierMarkInfo> Marks = [];
    public Vector2 AnchoredPosition;
    public Vector2 Size;
    public Vector2 TierNameAnchoredPosition;

    /// <summary>How the engines of the tier's trucks sound.</summary>
    public TruckSoundSet TruckSoundsSet;
}
