using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The face of a racer of the other team; red once he is beaten.</summary>
public sealed class UIRaceListCharacter : Component
{
    public static readonly Colour DefaultOpponentColor = Colour.White, DefeatedOpponentColor = Colour.Parse("#FF0000");

    Image _image = null!;
    Localized _name = null!;
    SceneObject _defeated = null!, _next = null!, _boss = null!;

    /// <param name="isNext">The coming race is against him.</param>
    public void UpdateCharacterData(CarTierEnum characterTier, string characterName, bool isDefeated, bool isNext, bool isBoss)
    {
        _image.Sprite = SpritesLoader.Load("Sprites/Heads/" + characterName) ?? TeamPictures.Racer(characterTier, characterName);
        _image.Colour = isDefeated ? DefeatedOpponentColor : DefaultOpponentColor;
        _name.Term = ProjectConstants.BossNameTerm(characterName);
        (_defeated.ActiveSelf, _next.ActiveSelf, _boss.ActiveSelf) = (isDefeated, isNext, isBoss);
    }
}
