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

/// <summary>What the backend paid for a race.</summary>
public sealed class Reward
{
    /// <summary>Cash.</summary>
    public int RacePrize;
    public int PerfectStart;
    public int PerfectShifts;
    public int GoodShifts;
    public int Exp;

    public override string ToString() =>
        $"Reward: RacePrize: '{RacePrize}', Exp: '{Exp}', PerfectStart: '{PerfectStart}', PerfectShifts: '{PerfectShifts}', GoodShifts: '{GoodShifts}'";
}

public sealed class RaceFinishResponse : WithProfileResponse
{
    public Reward? Reward;
}

public sealed class RaceFinishWithChestContainsResponse : WithProfileResponse
{
    public Reward? Reward;
    public ChestContains? Contains;

    public RaceFinishWithChestContainsResponse() { }

    /// <summary>So that a result screen can treat every race alike.</summary>
    public RaceFinishWithChestContainsResponse(RaceFinishResponse? response)
    {
        Profile = response?.Profile;
        Reward = response?.Reward;
    }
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

public sealed class Halloween2021Response : WithProfileResponse
{
    public ChestContains? Contains;
    public Halloween2021Params? Params;

    public sealed class Halloween2021Params
    {
        /// <summary>Where the wheel stopped, one for each spin.</summary>
        public List<int> Slots = [];
        public List<PossibleReward> NewPrizes = [];
        public List<Halloween2021GuaranteedPrize> NewGuaranteedPrizes = [];

        /// <summary>Stamp from which chips for a video are there again.</summary>
        public int AdNext;
        public int Chips;
    }

    public sealed class Halloween2021GuaranteedPrize
    {
        public int Spin;
        public PossibleReward Reward = new();
    }
}

/// <summary>Somebody who takes part in a tournament.</summary>
public sealed class DailyTournamentPlayer
{
    public string? UserID;

    /// <summary>Milliseconds.</summary>
    public int Time;
    public string? Nickname;
    public Avatar Avatar;

    /// <summary>The look of the truck, packed.</summary>
    public string? TruckVisuals;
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
