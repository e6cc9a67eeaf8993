using Drayline.Profiles;

namespace Drayline.Server;

/// <summary>What another account's profile holds, for the player to compare.</summary>
public sealed class AlternativeProfile
{
    /// <summary>Signed by the other account, so it needs no id.</summary>
    public const string Request = "query { alt: profile_my { ID LastLogin Gold Silver Exp Progress {StoryUID} } }";

    public List<TierProgressServerData> Progress = [];

    /// <summary>Unix seconds.</summary>
    public int LastLogin;
    public string? ID;
    public int Gold;
    public int Silver;
    public int Exp;

    public bool Empty() => string.IsNullOrEmpty(ID) && Gold == 0 && Silver == 0 && Exp == 0;

    public override string ToString() => $"Reward: ID: '{ID}', Gold: '{Gold}', Silver: '{Silver}', Exp: '{Exp}'";
}
