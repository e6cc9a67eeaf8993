using Newtonsoft.Json;
using R3;

namespace Drayline.Profiles;

/// <summary>Which lists of tournaments the last answer carried.</summary>
public enum DailyTournamentsDataArrivedEnum
{
    Nothing,
    InfoOnly,
    RegisteredOnly,
    InfoAndRegistered,
}

/// <summary>
/// The player's progress as the backend sees it. There is one, which every answer fills in place, so that whoever
/// follows a value of it once follows it for ever.
/// </summary>
public sealed class Profile
{
    public string ID = "";
    public int Created;

    /// <summary>Server time of the answer.</summary>
    public int Timestamp;

    public string SelectedTruckId = "";
    public int Gold;
    public int Silver;
    public int RankRewarded;
    public int Exp;
    public int LastLogin;
    public string[] InAppTransactionIds = [];

    /// <summary>The backend grants what was taken in the local shop.</summary>
    public bool AcceptsLocalReceipts;
    public GameStatistics GameStatistics;
    public Safe Safe;

    public string? AppleId { get; set; }

    public string? AppsFlyer { get; set; }

    public Avatar Avatar { get; set; }

    public AvatarInfo AvatarInfo { get; set; }

    [JsonIgnore]
    public ReactiveProperty<string> GoogleIDReactive { get; } = new("");

    [JsonIgnore]
    public ReactiveProperty<string> FacebookIDReactive { get; } = new("");

    [JsonIgnore]
    public ReactiveProperty<string> NicknameReactive { get; } = new("");

    [JsonIgnore]
    public ReactiveProperty<int> FreeChestNextReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<int> AdChestNextReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<int> DailyQuestsNextReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<int> TutorialStepReactive { get; } = new(0);

    public FuelServerData Fuel = new();
    public DailyRewardServerData DailyReward = new();
    public DailyRaceServerData HighStakes = new();
    public LoyaltyRewardsServerData LoyaltyRewards = new();
    public List<DailyTournamentInfoServerData> DailyTournamentsInfoCurrent = [];
    public List<DailyTournamentServerData> DailyTournaments = [];

    [JsonIgnore]
    public DailyTournamentsDataArrivedEnum DailyTournamentsDataArrived;

    public List<OfferServerData> Offers = [];
    public List<TruckServerData> Trucks = [];
    public List<TierProgressServerData> Progress = [];
    public List<ItemForProfileServerData> Items = [];
    public List<DailyQuestServerData> DailyQuests = [];
    public List<MailBoxMessageServerData> MailBox = [];
    public Events Events = new();

    /// <summary>A new player: one who has never owned a truck.</summary>
    [JsonIgnore]
    public bool IsNew = true;

    /// <summary>Seconds from now to a stamp on the server's clock. The profile's owner hands it in.</summary>
    [JsonIgnore]
    public Func<int, double> SecondsUntil = stamp => stamp - DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() / 1000.0;

    /// <summary>An answer has been merged.</summary>
    public event Action<Profile>? Changed;

    public string GoogleId
    {
        get => GoogleIDReactive.Value;
        set => GoogleIDReactive.OnNext(value);
    }

    public string FacebookID
    {
        get => FacebookIDReactive.Value;
        set => FacebookIDReactive.OnNext(value);
    }

    public string Nickname
    {
        get => NicknameReactive.Value;
        set => NicknameReactive.OnNext(value);
    }

    public int FreeChestNext
    {
        get => FreeChestNextReactive.Value;
        set => FreeChestNextReactive.OnNext(value);
    }

    public int AdChestNext
    {
        get => AdChestNextReactive.Value;
        set => AdChestNextReactive.OnNext(value);
    }

    /// <summary>Only a changed stamp is told on: it begins a new day.</summary>
    public int DailyQuestsNext
    {
        get => DailyQuestsNextReactive.Value;
        set => DailyQuestsNextReactive.Value = value;
    }

    public int TutorialStep
    {
        get => TutorialStepReactive.Value;
        set => TutorialStepReactive.OnNext(value);
    }

    [JsonIgnore]
    public bool IsEmpty =>
        string.IsNullOrEmpty(ID) && string.IsNullOrEmpty(SelectedTruckId) && string.IsNullOrEmpty(FacebookID)
        && string.IsNullOrEmpty(Nickname) && Gold == 0 && Silver == 0 && Exp == 0 && Timestamp == 0 && RankRewarded == 0
        && TutorialStep == 0;

    /// <summary>Tells everybody that an answer has been merged. Whoever merges one calls this once.</summary>
    public void RaiseProfileChanged()
    {
        LetQuestsShowChips();
        Changed?.Invoke(this);
    }

    public override string ToString() =>
        $"Profile: ID - '{ID}' Exp: '{Exp}' Gold: '{Gold}' Fuel: '{Fuel}' FreeChest: {FreeChestNext}";

    // Quests pay chips only while the event runs, which may begin and end while the list is on the screen.
    void LetQuestsShowChips()
    {
        if (Events?.Halloween2021Event is null || DailyQuests is null)
            return;
        foreach (var quest in DailyQuests)
        {
            if (quest.Reward is not { RouletteChipsGetter: null } reward)
                continue;
            var chips = reward.Halloween2021Chips;
            reward.RouletteChipsGetter = () =>
                Events?.Halloween2021Event is { } roulette
                && SecondsUntil(roulette.StartTime) <= 0 && SecondsUntil(roulette.CooldownTime) >= 0
                    ? chips
                    : 0;
        }
    }
}
