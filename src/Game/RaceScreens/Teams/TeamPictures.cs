using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Finds how the teams of the tiers and their racers look.</summary>
public static class TeamPictures
{
    static TierInfo? Info(CarTierEnum tier) => TierConfigContainer.Instance.TierConfig.GetValueOrDefault(tier);

    /// <summary>The team presents itself before its races.</summary>
    public static bool IsShown(CarTierEnum tier) => Info(tier) is { ShowOpponentTeam: true };

    /// <summary>The sign of the career on the map is the sign of the team.</summary>
    public static Sprite? Logo(CarTierEnum tier) =>
        Info(tier)?.Marks.Find(static mark => mark.LevelType == LevelTypeEnum.Career)?.PrimaryImageDirectLink is { } logo
            ? Platform.Ui.FindSprite(logo) : null;

    public static Sprite? Racer(CarTierEnum tier, string name) =>
        SpritesLoader.Load(SpritesLoader.GetCharacter(tier, name)) ?? SpritesLoader.Load(SpritesLoader.GetFreeDriver(name))
        ?? SpritesLoader.Load(SpritesLoader.GetDefaultCharacter());
}
