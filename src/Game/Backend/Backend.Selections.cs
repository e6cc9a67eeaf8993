/*
 * Holds the GraphQL selections that the operations of Backend insert behind a field name, so that
 * one object is asked for with the same fields wherever it occurs. Small selections are nested
 * into larger ones: Truck takes in Upgrades and TruckDecal, and ChestReward takes in Truck. What
 * is fixed is a const; what depends on CloudSettings.Current.HasEvents is a property, worked out
 * at each use. A name added to an inner selection therefore reaches every operation that uses an
 * outer one.
 */
namespace Drayline.Server;

// What the operations ask for. Only the order and the nesting of the names count.
public static partial class Backend
{
    const string Upgrades = "{ ENGINE TURBO INTAKE NITROUS BODY TYRES TRANSMISSION }";
    const string Customizations = "{ Bumper Lights Tubes Mirrors Cabine Wheels }";
    const string ItemInstall = "{ Count ItemId }";
    const string TruckTimers = "{ TruckDelivery ENGINE TURBO INTAKE NITROUS BODY TYRES TRANSMISSION }";
    const string TruckDecal = "{ DecalTextureId Matrix4x4 Mirrored LayerMask }";

    /// <summary>
    /// Doubled braces come out as single ones and single braces insert a constant, so the text
    /// begins "{ TUID ConfigKey PrefabName Upgrades { ENGINE TURBO".
    /// </summary>
    const string Truck =
        $"{{ TUID ConfigKey PrefabName Upgrades {Upgrades} Customizations {Customizations} Items {ItemInstall} "
        + $"PaintType PaintIndex PaintColor Stars Timers {TruckTimers} Decals {TruckDecal} }}";

    const string ChestReward = $"{{ Items Gold Silver Trucks {Truck} Fuel Exp }}";
    const string PossibleReward = $"{{ Gold Silver uncommon epic rare Trucks {Truck} }}";

    const string LoyaltyRewards =
        "{ SilverChestTrucksOpened GoldChestTrucksOpened SilverChestTrucksRewardsCollected GoldChestTrucksRewardsCollected }";

    const string DailyRewardData = $"{{ List {PossibleReward} Available Next DayIndex }}";
    const string Reward = "{ RacePrize PerfectStart PerfectShifts GoodShifts Exp }";

    const string MailBoxMessage =
        $"{{ MBMUID Important Title Text PicUrl Type Contains {ChestReward} Timestamp AffectedTruckList }}";

    const string Offers = "{ OfferId ID BannerShow Appearance Expire Prefab }";

    /// <summary>
    /// The space before the closing quote matters: without it Time and TruckVisuals would run
    /// together into one unknown name.
    /// </summary>
    const string DailyTournament =
        "{ Brand ConfigKey TrailerPrefabName Distance StartTime CooldownTime FinishTime ExpireTime Rewarded SceneName Tier Time "
        + "TruckVisuals ID Version }";

    /// <summary>
    /// DailyTournament without ExpireTime, Rewarded, Time, TruckVisuals, ID and Version.
    /// </summary>
    const string DailyTournamentInfoCurrent =
        "{ Brand ConfigKey TrailerPrefabName Distance StartTime CooldownTime FinishTime SceneName Tier }";

    const string Avatar = "{ Face Frame Badge }";
    const string AvatarInfo = "{ AvailableItems }";
    const string Safe = "{ Current Max IapID CanBuy IsActive }";
    /// <summary>
    /// Safe without IapID, which an answer to this selection therefore does not carry.
    /// </summary>
    const string SafeChanges = "{ Current Max CanBuy IsActive }";

    const string Halloween2021GuaranteedPrize = $"{{ Spin Reward {PossibleReward} }}";

    const string Halloween2021Params =
        $"{{ Slots NewPrizes {PossibleReward} NewGuaranteedPrizes {Halloween2021GuaranteedPrize} AdNext Chips }}";

    const string Halloween2021Response =
        $"{{ Profile {{ Gold Silver Exp Events {{ Halloween2021Event {{ Chips }} }} }} Contains {ChestReward} Params {Halloween2021Params} }}";

    const string Halloween2021Event =
        $"{{ GuaranteedPrizes {Halloween2021GuaranteedPrize} Prizes {PossibleReward} Chips SpinsMade StartTime FinishTime CooldownTime AdNext }}";

    /// <summary>
    /// Unlike the constants that hold only braces, this one brings its field name along, so it is
    /// inserted without "Fuel" in front.
    /// </summary>
    const string FuelState = "Fuel { Count Next NextAdAvailable }";

    /// <summary>The running events, for a backend that has them.</summary>
    static string Events => AWS.CloudSettings.Current.HasEvents
        ? $"Events {{ Halloween2021Event {Halloween2021Event} ZorereRadu2021 {{ EventID RacesWon StartTime FinishTime }} }}"
        : "";

    /// <summary>What only such a backend puts into a reward.</summary>
    static string EventSpecificChestReward => AWS.CloudSettings.Current.HasEvents ? "Halloween2021Chips" : "";

    /// <summary>
    /// Brings its field name too. Without events it is empty and the operation simply asks for
    /// nothing more.
    /// </summary>
    static string ChipsOfCurrentEvents => AWS.CloudSettings.Current.HasEvents ? "Events { Halloween2021Event { Chips } }" : "";

    /// <summary>
    /// Repeats the fields of ChestReward because the event's chips must stand inside the same
    /// braces; a field added there has to be added here as well. With events the reward ends in
    /// "Exp Halloween2021Chips }", without them in "Exp" and the brace.
    /// </summary>
    static string DailyQuest =>
        $"{{ Type Rewarded Completed Progress Goal Reward {{ Items Gold Silver Trucks {Truck} Fuel Exp {EventSpecificChestReward} }} }}";

    /// <param name="updateRewards">The list of rewards changes only with a new round.</param>
    static string HighStakesData(bool updateRewards) =>
        $"{{ {(updateRewards ? $"List {ChestReward}" : "")} Day Next Available AvailableBossesConfigKeys }}";
}
