namespace Drayline.Config;

public sealed class AvatarElementServerData
{
    /// <summary>Begins with "avatar", "frame" or "badge", which tells the kind.</summary>
    public string ItemName = "";

    public int TierForUnlock;
}
