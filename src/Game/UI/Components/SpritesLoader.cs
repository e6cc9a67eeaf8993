using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Finds portraits, avatars and banners by what they show. What is missing is none.</summary>
public static class SpritesLoader
{
    const string Face = "Sprites/Avatar/Face/", FrameTop = "Sprites/Avatar/Frame/Top/", FrameBottom = "Sprites/Avatar/Frame/Bottom/",
        Badge = "Sprites/Avatar/Badge/";

    public static Sprite? Load(string path) => Platform.Ui.FindSprite(path);
    public static IReadOnlyList<Sprite> LoadAll(string folder) => Platform.Resources.LoadAll<Sprite>(folder);

    public static Sprite? GetAvatarFaceSprite(string requiredFaceId, string? fallbackFaceId = null) =>
        LoadOr(Face, requiredFaceId, fallbackFaceId);
    public static Sprite? GetAvatarFrameTopSprite(string requiredFrameId, string? fallbackFrameId = null) =>
        LoadOr(FrameTop, requiredFrameId, fallbackFrameId);
    public static Sprite? GetAvatarFrameBottomSprite(string requiredFrameId, string? fallbackFrameId = null) =>
        LoadOr(FrameBottom, requiredFrameId, fallbackFrameId);
    public static Sprite? GetAvatarBadgeSprite(string requiredBadgeId, string? fallbackBadgeId = null) =>
        LoadOr(Badge, requiredBadgeId, fallbackBadgeId);

    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<Sprite> GetAllAvatarFaces() => LoadAll(Face);
    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<Sprite> GetAllAvatarFramesTop() => LoadAll(FrameTop);
    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<Sprite> GetAllAvatarFramesBottom() => LoadAll(FrameBottom);
    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<Sprite> GetAllAvatarBadges() => LoadAll(Badge);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Sprite? GetOfferBannerSprite(string offerId) => Load("Sprites/Offers/" + offerId);

    // Names of portraits, not the portraits themselves.
    public static string GetCharacter(CarTierEnum characterTier, string characterName) => $"Sprites/TeamCharacters/{characterTier}/{characterName}";
    public static string GetFreeDriver(string name) => "Sprites/TeamCharacters/Rivals/" + name;
    public static string GetOwnerCharacter(Characters.Type owner) => "Sprites/Characters/Owner" + Characters.SpriteName[owner];
    public static string GetDefaultCharacter() => GetCharacter(CarTierEnum.TIER_1, "Ivan");
    public static string GetReferee() => "Sprites/Characters/Referee";

    static Sprite? LoadOr(string folder, string required, string? fallback) =>
        Load(folder + required) ?? (string.IsNullOrEmpty(fallback) ? null : Load(folder + fallback));
}
