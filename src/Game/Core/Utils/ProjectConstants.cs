using Drayline.Config;

namespace Drayline.Core;

public static class ProjectConstants
{
    /// <summary>Length of a physics step in seconds; the race shortens it with its slow motion.</summary>
    public const float FixedDeltaTime = 0.02f;

    /// <summary>Metres to the finish line over which the slow motion runs.</summary>
    public const float SlowDownStartDistance = 5;

    /// <summary>Pixels of a truck's picture. Nothing in the game uses it today.</summary>
    public const int DefaultSnapShotSize = 256;

    // Terms of the localization table.
    public static string BossNameTerm(string racerId) => "BossNames/" + racerId;
    public static string BossTeamNameTerm(CarTierEnum tier) => "TeamNames/" + tier;
    public static string DecalCategoryTerm(string categoryId) => "Customization/DecalCategory/" + categoryId;
    public static string PaintCategoryTerm(CarPaintTypeEnum paintType) => $"Customization/PaintTypeCategory/{paintType}";
}
