using Drayline.Profiles;

namespace Drayline.Server;

/// <summary>The envelope of every answer: the operation's result lands in its one member.</summary>
public sealed class Wrapper<T>
{
    public T? data;
}

/// <summary>An answer with a part of the profile beside data of its own. That part is merged into the live profile.</summary>
public abstract class WithProfileResponse
{
    public Profile? Profile = Managers.Profiles?.Current;
}

public sealed class RaceFinishResponse : WithProfileResponse
{
    public Reward? Reward;
}

public sealed class ProfileAndReplayResponse : WithProfileResponse
{
    /// <summary>The opponent's recorded race, packed.</summary>
    public string? Replay;
}

public sealed class ProfileAndChestContainsResponse : WithProfileResponse
{
    public ChestContains? Contains;
}

public sealed class ProfileAndMailBoxMessageResponse : WithProfileResponse
{
    public MailBoxMessageServerData? Message;
}

public enum TeamAccessType
{
    Opened = 0,
    OnDemand = 1,
}

public sealed class Team
{
    public string? ID;
    public string? Name;
    public TeamAccessType AccessType;
}

/// <summary>The configuration as it arrived.</summary>
/// <param name="MainConfigJson">Null when the data file did not come.</param>
public sealed record ConfigsResult(string? MainConfigJson, string AdditionalConfigStaticPart, string AdditionalConfigDynamicPart);
