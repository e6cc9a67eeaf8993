using System.Numerics;

namespace Drayline.Config;

/// <summary>A mark on the panel of a tier; it leads to one kind of race.</summary>
[Serializable]
public sealed class TierMarkInfo
{
    public LevelTypeEnum LevelType;

    /// <summary>The mark stands for the first race that is not won yet.</summary>
    public bool SkipCompleted;

    public bool ShowProgressBar;
    public bool Visible;
    public Vector2 AnchoredPosition;

    /// <summary>It has the large background.</summary>
    public bool IsMainIcon;

    /// <summary>Name of the sprite.</summary>
    public string? PrimaryImageDirectLink;
}
