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
    SceneObject _defeated = null!, _next = null!;

    public bool IsVisible { set => Object.ActiveSelf = value; }

    /// <param name="isNext">The coming race is against him.</param>
    public void UpdateCharacterData(CarTierEnum characterTier, string characterName, bool isDefeated, bool isNext)
    {
        _image.Sprite = SpritesLoader.Load("Sprites/Heads/" + characterName)
            ?? SpritesLoader.Load(SpritesLoader.GetCharacter(characterTier, characterName)) ?? SpritesLoader.Load(SpritesLoader.GetDefaultCharacter());
        _image.Colour = isDefeated ? DefeatedOpponentColor : DefaultOpponentColor;
        _name.Term = ProjectConstants.BossNameTerm(characterName);
        (_defeated.ActiveSelf, _next.ActiveSelf) = (isDefeated, isNext);
        IsVisible = true;
    }
}
