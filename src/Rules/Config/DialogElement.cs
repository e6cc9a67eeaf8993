namespace Drayline.Config;

[Serializable]
public sealed class DialogElement
{
    public Characters.Type OwnerChar;
    public CarTierEnum OpponentTier;

    /// <summary>Set when an opponent speaks, empty when one of the game's characters does.</summary>
    public string OpponentName = "";

    public string TextTerm = "";

    public bool IsOwner => string.IsNullOrEmpty(OpponentName);

    public string NickTerm => IsOwner ? Characters.Names[OwnerChar] : "BossNames/" + OpponentName;
}
