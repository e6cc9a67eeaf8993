namespace Drayline.Config;

/// <summary>A talk of the story, line by line.</summary>
[Serializable]
public sealed class DialogData
{
    public string Id = "";
    public List<DialogElement> Dialogs = [];
}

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
