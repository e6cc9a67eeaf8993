/*
 * Shows one of three portraits with the name and position that belong to it. SetCharacter can be
 * called before or after activation: OnActivate chooses Chet only while no character has been set,
 * so an earlier choice stays.
 */
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One of the three characters speaks.</summary>
public abstract class CharacterWindow : Window
{
    /// <summary>Seconds in which a portrait nods along with its first words.</summary>
    const float TalkTime = 1.2f;

    Image _owner = null!, _girl = null!, _seller = null!;
    bool _hasCharacter;
    Localized _characterName = null!, _characterPosition = null!;

    /// <summary>
    /// The setter drops what it is given, so the priority stays at Dialogs.
    /// </summary>
    public override WindowPriority Priority { get => WindowPriority.Dialogs; set { } }

    protected override void OnActivate()
    {
        base.OnActivate();
        if (!_hasCharacter)
            SetCharacter(Characters.Type.Chet);
        // OfType passes over a picture that is null or not a Portrait.
        foreach (var portrait in new[] { _owner, _girl, _seller }.OfType<Portrait>())
            portrait.TalkTime = TalkTime;
    }

    public void SetCharacter(Characters.Type character)
    {
        _hasCharacter = true;
        _owner.Object.ActiveSelf = character == Characters.Type.Chet;
        _girl.Object.ActiveSelf = character == Characters.Type.Durir;
        _seller.Object.ActiveSelf = character == Characters.Type.Seller;
        _characterName.Term = Characters.Names[character];
        _characterPosition.Term = Characters.Positions[character];
    }
}
