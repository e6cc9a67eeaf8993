/*
 * Gives code a compiler-checked name for each of many terms in the text tables. A property hands
 * its literal to Translation.Text on every read and stores nothing, so a caller that keeps the
 * string must read it again after a change of language. The class name carries the path, with an
 * underscore for a slash: Windows_Shop_Loyalty.TapToClaim asks for
 * Windows/Shop/Loyalty/TapToClaim. The literal picks the text, not the C# name, so renaming a
 * property changes nothing for the player. No values go with a term; names of parameters are in
 * LocalizationTermParams.
 */
using static Drayline.Core.Translation;

namespace Drayline.Core;

/// <summary>
/// Texts by their terms' own names, of which the game reads only some here. Each read gives the translation in the language of that moment.
/// </summary>
public static class LocalizationTerms
{
    /// <summary>
    /// Terms without a slash have no branch, so they stand directly in the outer class.
    /// </summary>
    public static string LocalCarDriver => Text("LocalCarDriver");
    public static string OK => Text("OK");
    public static string OtherCarDriver => Text("OtherCarDriver");
    /// <summary>
    /// Text gets the term and no number, so the word that comes back cannot depend on the amount
    /// beside it.
    /// </summary>
    public static string Seconds => Text("Seconds");
    public static string Minutes => Text("Minutes");
    public static string Hours => Text("Hours");
    /// <summary>
    /// This is the text of the term RewardValue. LocalizationTermParams.RewardValue is something
    /// else: the parameter name Reward.
    /// </summary>
    public static string RewardValue => Text("RewardValue");
    public static string Milliseconds => Text("Milliseconds");
    public static string Days => Text("Days");

    /// <summary>
    /// Holds what lies directly under Buttons. Deeper branches are siblings of this class, so a
    /// label is written Buttons_DailyReward.Available, not Buttons.DailyReward.Available.
    /// </summary>
    public static class Buttons
    {
        public static string No => Text("Buttons/No");
        public static string Yes => Text("Buttons/Yes");
        public static string Info => Text("Buttons/Info");
    }

    /// <summary>
    /// Offers one text for each of two states; nothing here looks at the reward, so the caller
    /// chooses.
    /// </summary>
    public static class Buttons_DailyReward
    {
        public static string Available => Text("Buttons/DailyReward/Available");
        public static string Unavailable => Text("Buttons/DailyReward/Unavailable");
    }

    public static class Buttons_UIStore
    {
        public static string StoreIsUnavailable => Text("Buttons/UIStore/StoreIsUnavailable");
        /// <summary>
        /// Positive also occurs in Windows_Message_ConfirmBuy, Windows_Message_ConfirmSellTruck and
        /// Windows_Message_Error. These are four terms, so a new wording for one leaves the other
        /// three as they were.
        /// </summary>
        public static string Positive => Text("Buttons/UIStore/Positive");
        public static string PaymentImpossible => Text("Buttons/UIStore/PaymentImpossible");
        /// <summary>
        /// A term apart from PaymentImpossible, not that text with something added. The call passes
        /// no value for the parameter that the name speaks of.
        /// </summary>
        public static string PaymentImpossibleWithParam => Text("Buttons/UIStore/PaymentImpossibleWithParam");
    }

    /// <summary>
    /// Three rarities have a name here. Code that shows a rarity needs its own answer for a value
    /// outside Epic, Rare and Uncommon.
    /// </summary>
    public static class CarItemsRarity
    {
        public static string Epic => Text("CarItemsRarity/Epic");
        public static string Rare => Text("CarItemsRarity/Rare");
        public static string Uncommon => Text("CarItemsRarity/Uncommon");
    }

    /// <summary>
    /// Collectible/Items is a term, while Collectible/Item, without the s, is a branch whose terms
    /// are in Collectible_Item.
    /// </summary>
    public static class Collectible
    {
        public static string Items => Text("Collectible/Items");
    }

    /// <summary>
    /// This branch says Cash, while Windows_Shop and Windows_NotEnoughMoney say Money, so a search
    /// for one word does not find the other.
    /// </summary>
    public static class Collectible_Cash
    {
        public static string Title => Text("Collectible/Cash/Title");
    }

    /// <summary>
    /// The five Collectible_ classes share the property name Title, but static classes cannot share
    /// an interface, so choosing a title by kind takes a switch.
    /// </summary>
    public static class Collectible_Fuel
    {
        public static string Title => Text("Collectible/Fuel/Title");
    }

    /// <summary>
    /// Windows/Shop/Gold and Windows/NotEnoughGold/Title are separate terms about gold and do not
    /// follow a change of this one.
    /// </summary>
    public static class Collectible_Gold
    {
        public static string Title => Text("Collectible/Gold/Title");
    }

    /// <summary>
    /// LocalizationTermParams.Collectible.Item has the parameter names Rarity and Component for
    /// this branch; look there before you change how a text is filled.
    /// </summary>
    public static class Collectible_Item
    {
        public static string Title => Text("Collectible/Item/Title");
        public static string Type => Text("Collectible/Item/Type");
    }

    /// <summary>
    /// Terms use both Truck and Car, as in CarItemsRarity and LocalCarDriver, so search for both
    /// words.
    /// </summary>
    public static class Collectible_Truck
    {
        public static string Title => Text("Collectible/Truck/Title");
    }

    /// <summary>
    /// Takes what lies directly under Customization; texts that come as a Title with a Message have
    /// sibling classes such as Customization_BuyMessage.
    /// </summary>
    public static class Customization
    {
        public static string NotPaintable => Text("Customization/NotPaintable");
        public static string AvailableOnTier => Text("Customization/AvailableOnTier");
        public static string Paint => Text("Customization/Paint");
        public static string Fitted => Text("Customization/Fitted");
        public static string NotCustomizable => Text("Customization/NotCustomizable");
        public static string Default => Text("Customization/Default");
        public static string Decal => Text("Customization/Decal");
        /// <summary>
        /// The limit is neither known here nor passed to Text, so a change of the number of layers
        /// does not reach this text by itself.
        /// </summary>
        public static string MaxDecalLayersReached => Text("Customization/MaxDecalLayersReached");
    }

    /// <summary>
    /// Title and Message are two lookups. Read both at the same moment, or a change of language
    /// between them leaves one window in two languages.
    /// </summary>
    public static class Customization_BuyMessage
    {
        public static string Title => Text("Customization/BuyMessage/Title");
        public static string Message => Text("Customization/BuyMessage/Message");
    }

    /// <summary>
    /// The name states a condition, yet nothing here tests the cart; the caller decides when the
    /// pair applies.
    /// </summary>
    public static class Customization_CartIsNotEmpty
    {
        public static string Title => Text("Customization/CartIsNotEmpty/Title");
        public static string Message => Text("Customization/CartIsNotEmpty/Message");
    }

    /// <summary>
    /// One term serves the paint categories: the category is no part of the call, so the answer is
    /// the same for each of them.
    /// </summary>
    public static class Customization_PaintTypeCategory
    {
        public static string Template => Text("Customization/PaintTypeCategory/Template");
    }

    /// <summary>
    /// Nine kinds of quest have a text. No code here maps a quest to its property, so a new kind
    /// needs a term in the tables, a property and a case where quests are shown.
    /// </summary>
    public static class DailyQuests
    {
        public static string ChestOpenQuest => Text("DailyQuests/ChestOpenQuest");
        public static string DefeatBossQuest => Text("DailyQuests/DefeatBossQuest");
        public static string InvincibleRaceQuest => Text("DailyQuests/InvincibleRaceQuest");
        public static string PerfectLaunchQuest => Text("DailyQuests/PerfectLaunchQuest");
        public static string PerfectShiftQuest => Text("DailyQuests/PerfectShiftQuest");
        public static string RaceLadderQuest => Text("DailyQuests/RaceLadderQuest");
        public static string RaceTournamentQuest => Text("DailyQuests/RaceTournamentQuest");
        public static string UpgradePartQuest => Text("DailyQuests/UpgradePartQuest");
        public static string WinsRaceQuest => Text("DailyQuests/WinsRaceQuest");
    }

    /// <summary>
    /// Declared by the alphabet, not by how hard they are: Extreme stands before Hard and Medium.
    /// Do not take a rank from this order.
    /// </summary>
    public static class Difficulty
    {
        public static string Easy => Text("Difficulty/Easy");
        public static string Extreme => Text("Difficulty/Extreme");
        public static string Hard => Text("Difficulty/Hard");
        public static string Medium => Text("Difficulty/Medium");
    }

    /// <summary>
    /// Has the texts Close and Upgrade in place of the Title that the other notifications have. The
    /// name of its parameter is LocalizationTermParams.Notifications.AvailableUpgrade.Component.
    /// </summary>
    public static class Notifications_AvailableUpgrade
    {
        public static string Close => Text("Notifications/AvailableUpgrade/Close");
        public static string Message => Text("Notifications/AvailableUpgrade/Message");
        public static string Upgrade => Text("Notifications/AvailableUpgrade/Upgrade");
    }

    /// <summary>
    /// The nine classes from here to Notifications_TutorialNotFinished have the same pair, Message
    /// and Title, but no common type. Nothing stops a title of one from meeting the message of
    /// another, so take both from the same class.
    /// </summary>
    public static class Notifications_ComponentDelivered
    {
        public static string Message => Text("Notifications/ComponentDelivered/Message");
        public static string Title => Text("Notifications/ComponentDelivered/Title");
    }

    /// <summary>
    /// A text prepared for later is a plain string: it keeps the language in which it was read,
    /// even if the player changes the language before it appears.
    /// </summary>
    public static class Notifications_DailyRace
    {
        public static string Message => Text("Notifications/DailyRace/Message");
        public static string Title => Text("Notifications/DailyRace/Title");
    }

    /// <summary>
    /// Notifications_DailyRewardMissed is a neighbour, not a child: its path has no slash before
    /// Missed. Finding this branch in the tables therefore does not find the other.
    /// </summary>
    public static class Notifications_DailyReward
    {
        public static string Message => Text("Notifications/DailyReward/Message");
        public static string Title => Text("Notifications/DailyReward/Title");
    }

    public static class Notifications_DailyRewardMissed
    {
        public static string Message => Text("Notifications/DailyRewardMissed/Message");
        public static string Title => Text("Notifications/DailyRewardMissed/Title");
    }

    /// <summary>
    /// The free chest also has texts in Notifications_FreeChestMissed,
    /// Windows_Tutorial_FreeChest_Menu and Windows_Tutorial_FreeChest_ShopWindow; a change of its
    /// name touches all four classes.
    /// </summary>
    public static class Notifications_FreeChest
    {
        public static string Title => Text("Notifications/FreeChest/Title");
        public static string Message => Text("Notifications/FreeChest/Message");
    }

    public static class Notifications_FreeChestMissed
    {
        public static string Message => Text("Notifications/FreeChestMissed/Message");
        public static string Title => Text("Notifications/FreeChestMissed/Title");
    }

    public static class Notifications_FuelFull
    {
        public static string Message => Text("Notifications/FuelFull/Message");
        public static string Title => Text("Notifications/FuelFull/Title");
    }

    /// <summary>
    /// Further texts on deliveries are Windows_Main.Delivery and Windows_Message_Delivery.Message,
    /// each a term of its own.
    /// </summary>
    public static class Notifications_TruckDelivered
    {
        public static string Message => Text("Notifications/TruckDelivered/Message");
        public static string Title => Text("Notifications/TruckDelivered/Title");
    }

    public static class Notifications_TutorialNotFinished
    {
        public static string Message => Text("Notifications/TutorialNotFinished/Message");
        public static string Title => Text("Notifications/TutorialNotFinished/Title");
    }

    /// <summary>
    /// Speed has one text for kilometres per hour and one for miles. Neither the choice nor the
    /// conversion is made here, so pick the unit by the same test that converts the number.
    /// </summary>
    public static class Race
    {
        public static string TimeUnit => Text("Race/TimeUnit");
        public static string SpeedUnitKPH => Text("Race/SpeedUnitKPH");
        public static string SpeedUnitMPH => Text("Race/SpeedUnitMPH");
    }

    /// <summary>
    /// Mixes two sets: five ratings of a launch, whose names end in Launch, and five of a gear
    /// change, from VeryEarly through Early, Good and Perfect to Late. Late has no stronger form to
    /// match VeryEarly.
    /// </summary>
    public static class Race_GearChangeRating
    {
        public static string GoodLaunch => Text("Race/GearChangeRating/GoodLaunch");
        public static string Late => Text("Race/GearChangeRating/Late");
        public static string OkayLaunch => Text("Race/GearChangeRating/OkayLaunch");
        public static string Perfect => Text("Race/GearChangeRating/Perfect");
        public static string PerfectLaunch => Text("Race/GearChangeRating/PerfectLaunch");
        public static string SlowLaunch => Text("Race/GearChangeRating/SlowLaunch");
        public static string VeryEarly => Text("Race/GearChangeRating/VeryEarly");
        public static string WheelspinLaunch => Text("Race/GearChangeRating/WheelspinLaunch");
        public static string Early => Text("Race/GearChangeRating/Early");
        public static string Good => Text("Race/GearChangeRating/Good");
    }

    /// <summary>
    /// Here the word Launch comes first: LaunchGood, where the rating is GoodLaunch. OkayLaunch has
    /// no counterpart in this class, so one set cannot be turned into the other by swapping words.
    /// </summary>
    public static class Race_RPMRegion
    {
        /// <summary>
        /// Shares its last step with Race/GearChangeRating/Late but is translated separately.
        /// </summary>
        public static string Late => Text("Race/RPMRegion/Late");
        public static string LaunchGood => Text("Race/RPMRegion/LaunchGood");
        public static string LaunchPerfect => Text("Race/RPMRegion/LaunchPerfect");
        public static string LaunchSlow => Text("Race/RPMRegion/LaunchSlow");
        public static string LaunchWheelspin => Text("Race/RPMRegion/LaunchWheelspin");
        public static string Now => Text("Race/RPMRegion/Now");
        public static string Ready => Text("Race/RPMRegion/Ready");
    }

    /// <summary>
    /// Buy also exists as Windows/Character/ConfirmBuyTruck/Buy, which can have another wording.
    /// </summary>
    public static class SimpleActions
    {
        public static string Buy => Text("SimpleActions/Buy");
    }

    public static class Tiers
    {
        /// <summary>
        /// A string here but a class in LocalizationTermParams, where Tiers.Abbreviation.TierLabel
        /// is the name of the parameter for this text.
        /// </summary>
        public static string Abbreviation => Text("Tiers/Abbreviation");
        /// <summary>
        /// Windows/GarageCollectionWindow/Tier ends in the same word but is a separate term.
        /// </summary>
        public static string Tier => Text("Tiers/Tier");
    }

    /// <summary>
    /// CarComponentTypeEnumExtensions.ToTranslatedName asks for the same eight terms with literals
    /// of its own. If a term is renamed, change both places, or a part will be looked up under two
    /// names.
    /// </summary>
    public static class UpgradeNames
    {
        public static string Body => Text("UpgradeNames/Body");
        public static string Engine => Text("UpgradeNames/Engine");
        public static string Intake => Text("UpgradeNames/Intake");
        public static string Nitrous => Text("UpgradeNames/Nitrous");
        /// <summary>
        /// The enum member for this part is TYRES, so a search for one spelling misses the other.
        /// </summary>
        public static string Tires => Text("UpgradeNames/Tires");
        public static string Transmission => Text("UpgradeNames/Transmission");
        public static string Turbo => Text("UpgradeNames/Turbo");
        /// <summary>
        /// The general word, which ToTranslatedName gives for a component outside its seven named
        /// ones.
        /// </summary>
        public static string Upgrade => Text("UpgradeNames/Upgrade");
    }

    /// <summary>
    /// Confirm lies directly under Windows. Windows_PlayerProgressConflict.Confirm is another term,
    /// so the two buttons can be worded differently.
    /// </summary>
    public static class Windows
    {
        public static string Confirm => Text("Windows/Confirm");
    }

    /// <summary>
    /// Frame, Face and Badge name parts of an avatar; the messages for a part that is not available
    /// are in Windows_MessageBox_ChangeAvatar.
    /// </summary>
    public static class Windows_ChangeAvatar
    {
        public static string Title => Text("Windows/ChangeAvatar/Title");
        public static string Frame => Text("Windows/ChangeAvatar/Frame");
        public static string Face => Text("Windows/ChangeAvatar/Face");
        public static string Badge => Text("Windows/ChangeAvatar/Badge");
        public static string ApplyChanges => Text("Windows/ChangeAvatar/ApplyChanges");
        public static string LockedItemHint => Text("Windows/ChangeAvatar/LockedItemHint");
    }

    /// <summary>
    /// The texts form pairs by prefix: GirlName with GirlPosition, SellerName with SellerPosition,
    /// and Name with Position. Take both from one pair, or a character appears with another one's
    /// position.
    /// </summary>
    public static class Windows_Character
    {
        public static string GirlName => Text("Windows/Character/GirlName");
        public static string GirlPosition => Text("Windows/Character/GirlPosition");
        public static string Name => Text("Windows/Character/Name");
        public static string Position => Text("Windows/Character/Position");
        public static string SellerName => Text("Windows/Character/SellerName");
        public static string SellerPosition => Text("Windows/Character/SellerPosition");
    }

    /// <summary>
    /// This class and Windows_Character_ChestOpen both have a single Message, so the class name
    /// alone tells collecting from opening; the wrong one compiles just as well.
    /// </summary>
    public static class Windows_Character_ChestCollect
    {
        public static string Message => Text("Windows/Character/ChestCollect/Message");
    }

    public static class Windows_Character_ChestOpen
    {
        public static string Message => Text("Windows/Character/ChestOpen/Message");
    }

    /// <summary>
    /// The buttons are Buy and Cancel here, while Windows_Message_ConfirmBuy has Positive and
    /// Negative for its two answers.
    /// </summary>
    public static class Windows_Character_ConfirmBuyTruck
    {
        public static string Buy => Text("Windows/Character/ConfirmBuyTruck/Buy");
        public static string Cancel => Text("Windows/Character/ConfirmBuyTruck/Cancel");
        public static string Message => Text("Windows/Character/ConfirmBuyTruck/Message");
        /// <summary>
        /// The caller chooses this in place of Message when there is a discount; neither price nor
        /// discount goes with the term.
        /// </summary>
        public static string MessageWithDiscount => Text("Windows/Character/ConfirmBuyTruck/MessageWithDiscount");
    }

    public static class Windows_Character_NewRank
    {
        public static string Message => Text("Windows/Character/NewRank/Message");
    }

    /// <summary>
    /// LocalizationTermParams files its parameter Rank under Windows.ProgressToNewRank, a path
    /// without the Character step that this term has.
    /// </summary>
    public static class Windows_Character_ProgressToNewRank
    {
        public static string Message => Text("Windows/Character/ProgressToNewRank/Message");
    }

    /// <summary>
    /// The caller has to know that the truck is the last one. Texts for confirming a sale are in
    /// Windows_Message_ConfirmSellTruck.
    /// </summary>
    public static class Windows_Character_SellLastTruck
    {
        public static string Message => Text("Windows/Character/SellLastTruck/Message");
    }

    /// <summary>
    /// Which tier is locked is no part of the call.
    /// </summary>
    public static class Windows_Character_TierLocked
    {
        public static string Message => Text("Windows/Character/TierLocked/Message");
    }

    /// <summary>
    /// Tutorial texts lie in two branches: Windows/Character/Tutorial, which starts here, and
    /// Windows/Tutorial further down. One lesson can have texts in both, so look through both
    /// before changing its wording.
    /// </summary>
    public static class Windows_Character_Tutorial_GearUpLongPress
    {
        public static string Message => Text("Windows/Character/Tutorial/GearUpLongPress/Message");
    }

    /// <summary>
    /// This lesson goes on in the three classes whose names start with
    /// Windows_Tutorial_RaceCareerWithNitrous_. This is the one text of the four that lies under
    /// Character.
    /// </summary>
    public static class Windows_Character_Tutorial_RaceCareerWithNitrous_IsWinner
    {
        public static string Message => Text("Windows/Character/Tutorial/RaceCareerWithNitrous/IsWinner/Message");
    }

    public static class Windows_Character_Tutorial_RaceInitial
    {
        public static string Message => Text("Windows/Character/Tutorial/RaceInitial/Message");
        /// <summary>
        /// A term of its own beside Message, not a form that is derived from it, so both need a
        /// translation.
        /// </summary>
        public static string MessageUI => Text("Windows/Character/Tutorial/RaceInitial/MessageUI");
    }

    public static class Windows_Character_Tutorial_TruckStore
    {
        public static string Message => Text("Windows/Character/Tutorial/TruckStore/Message");
    }

    /// <summary>
    /// Eight classes have a Reward: this one, Windows_StartRace and the six for single kinds of
    /// race. Each is a separate term, so a new wording has to be made in all that should share it.
    /// </summary>
    public static class Windows_EndRace
    {
        public static string Reward => Text("Windows/EndRace/Reward");
    }

    /// <summary>
    /// GarageCollection and GarageCollectionWindow are two branches. The title and the text Empty
    /// are in this one, the labels FilterSort, Performance and Tier in the other.
    /// </summary>
    public static class Windows_GarageCollection
    {
        public static string Title => Text("Windows/GarageCollection/Title");
        public static string Empty => Text("Windows/GarageCollection/Empty");
    }

    public static class Windows_GarageCollectionWindow
    {
        public static string FilterSort => Text("Windows/GarageCollectionWindow/FilterSort");
        public static string Performance => Text("Windows/GarageCollectionWindow/Performance");
        public static string Tier => Text("Windows/GarageCollectionWindow/Tier");
    }

    /// <summary>
    /// Texts with Halloween in the path are spread over four classes, two of them under
    /// Windows_Message_; search for that word to find them together.
    /// </summary>
    public static class Windows_Halloween2020Popup
    {
        public static string Title => Text("Windows/Halloween2020Popup/Title");
        public static string Message => Text("Windows/Halloween2020Popup/Message");
    }

    /// <summary>
    /// ViewTitle stands beside View, not below it, as no slash parts the two words.
    /// </summary>
    public static class Windows_HalloweenHarvest
    {
        public static string View => Text("Windows/HalloweenHarvest/View");
        public static string ViewTitle => Text("Windows/HalloweenHarvest/ViewTitle");
    }

    public static class Windows_LuckyWheel
    {
        public static string Truck => Text("Windows/LuckyWheel/Truck");
        public static string Claimed => Text("Windows/LuckyWheel/Claimed");
        /// <summary>
        /// The text for too few chips lies in this window's branch, whereas fuel, gold and money
        /// have their own classes that start with Windows_NotEnough.
        /// </summary>
        public static string NotEnoughChips => Text("Windows/LuckyWheel/NotEnoughChips");
        public static string Title => Text("Windows/LuckyWheel/Title");
    }

    public static class Windows_Mail
    {
        public static string Title => Text("Windows/Mail/Title");
    }

    public static class Windows_Main
    {
        public static string Delivery => Text("Windows/Main/Delivery");
    }

    /// <summary>
    /// Windows/MessageBox and Windows/Message are separate branches and easy to confuse. No term in
    /// this class is called Title; a heading for errors is in Windows_Message_Error.
    /// </summary>
    public static class Windows_MessageBox
    {
        /// <summary>
        /// Which of the two Desync texts fits is up to the caller; no detail of the failure is
        /// passed to Text.
        /// </summary>
        public static string DesyncTemplate => Text("Windows/MessageBox/DesyncTemplate");
        public static string DesyncDefault => Text("Windows/MessageBox/DesyncDefault");
        /// <summary>
        /// Four terms start with Error and tell three kinds of config and the localization apart.
        /// The one for the hardware config stands further down, after PurchasedTruck.
        /// </summary>
        public static string ErrorAdditionalConfig => Text("Windows/MessageBox/ErrorAdditionalConfig");
        public static string ErrorConfig => Text("Windows/MessageBox/ErrorConfig");
        public static string ErrorLocalization => Text("Windows/MessageBox/ErrorLocalization");
        public static string MissingRewardChest => Text("Windows/MessageBox/MissingRewardChest");
        public static string ProfileDeleted => Text("Windows/MessageBox/ProfileDeleted");
        public static string PurchasedTruck => Text("Windows/MessageBox/PurchasedTruck");
        public static string ErrorHardwareConfig => Text("Windows/MessageBox/ErrorHardwareConfig");
        /// <summary>
        /// Says nothing of the cause, so take a more exact term where the failure is known.
        /// </summary>
        public static string SomethingWentWrong => Text("Windows/MessageBox/SomethingWentWrong");
        public static string NicknameChangeError => Text("Windows/MessageBox/NicknameChangeError");
        public static string DiskFull => Text("Windows/MessageBox/DiskFull");
        public static string NetworkError => Text("Windows/MessageBox/NetworkError");
        /// <summary>
        /// The ending is WithParameter here but WithParam in PaymentImpossibleWithParam and
        /// MessageWithParam, and the literals differ in the same way.
        /// </summary>
        public static string NetworkErrorWithParameter => Text("Windows/MessageBox/NetworkErrorWithParameter");
        public static string TimeIsIncorrect => Text("Windows/MessageBox/TimeIsIncorrect");
        /// <summary>
        /// Required and Recommended are two texts, and neither stops the player. The caller must
        /// match the text to whether its window lets the game go on.
        /// </summary>
        public static string UpdateGameRequired => Text("Windows/MessageBox/UpdateGameRequired");
        public static string UpdateGameRecommended => Text("Windows/MessageBox/UpdateGameRecommended");
    }

    /// <summary>
    /// Three texts name the part, frame, face or badge; AvatarItemNotAvailable names none and so
    /// suits a case where the part is not told.
    /// </summary>
    public static class Windows_MessageBox_ChangeAvatar
    {
        public static string AvatarItemNotAvailable => Text("Windows/MessageBox/ChangeAvatar/AvatarItemNotAvailable");
        public static string AvatarFrameNotAvailable => Text("Windows/MessageBox/ChangeAvatar/AvatarFrameNotAvailable");
        public static string AvatarFaceNotAvailable => Text("Windows/MessageBox/ChangeAvatar/AvatarFaceNotAvailable");
        public static string AvatarBadgeNotAvailable => Text("Windows/MessageBox/ChangeAvatar/AvatarBadgeNotAvailable");
    }

    /// <summary>
    /// Each text stands for one outcome with a saved game. Nothing here touches the save, so the
    /// code that loads it must report which of the four took place.
    /// </summary>
    public static class Windows_MessageBox_SavedGame
    {
        public static string Restored => Text("Windows/MessageBox/SavedGame/Restored");
        public static string WentBack => Text("Windows/MessageBox/SavedGame/WentBack");
        public static string Lost => Text("Windows/MessageBox/SavedGame/Lost");
        public static string SetAside => Text("Windows/MessageBox/SavedGame/SetAside");
    }

    /// <summary>
    /// Twelve messages without titles. No code here turns a failure into its text, so a new failure
    /// needs a term, a property and a case at the caller. Three concern the reward:
    /// RewardNotAvailable, RewardAlreadyGiven and NoRewardFound.
    /// </summary>
    public static class Windows_MessageBox_Tournament
    {
        public static string WrongAppVersion => Text("Windows/MessageBox/Tournament/WrongAppVersion");
        public static string RewardNotAvailable => Text("Windows/MessageBox/Tournament/RewardNotAvailable");
        public static string RewardAlreadyGiven => Text("Windows/MessageBox/Tournament/RewardAlreadyGiven");
        /// <summary>
        /// Covers two causes in one text, for a failure that does not tell them apart;
        /// PlayerNotFound is the narrower one.
        /// </summary>
        public static string PlayerNotFoundOrNeverFinishedRace => Text("Windows/MessageBox/Tournament/PlayerNotFoundOrNeverFinishedRace");
        public static string PlayerNotFound => Text("Windows/MessageBox/Tournament/PlayerNotFound");
        public static string NoTournamentFound => Text("Windows/MessageBox/Tournament/NoTournamentFound");
        public static string NoRewardFound => Text("Windows/MessageBox/Tournament/NoRewardFound");
        public static string CouldNotRegister => Text("Windows/MessageBox/Tournament/CouldNotRegister");
        public static string CouldNotGetPlayers => Text("Windows/MessageBox/Tournament/CouldNotGetPlayers");
        public static string CouldNotBeStarted => Text("Windows/MessageBox/Tournament/CouldNotBeStarted");
        public static string CouldNotBeFinished => Text("Windows/MessageBox/Tournament/CouldNotBeFinished");
        public static string AlreadyRegistered => Text("Windows/MessageBox/Tournament/AlreadyRegistered");
    }

    public static class Windows_Message_BuyHalloween2020Chips
    {
        public static string Title => Text("Windows/Message/BuyHalloween2020Chips/Title");
        public static string Message => Text("Windows/Message/BuyHalloween2020Chips/Message");
    }

    /// <summary>
    /// Positive and Negative are named by the answer and not by the wording, so a translation can
    /// change what the buttons say without a change in code.
    /// </summary>
    public static class Windows_Message_ConfirmBuy
    {
        public static string Message => Text("Windows/Message/ConfirmBuy/Message");
        public static string Negative => Text("Windows/Message/ConfirmBuy/Negative");
        public static string Positive => Text("Windows/Message/ConfirmBuy/Positive");
    }

    /// <summary>
    /// Two questions share one pair of answers: the caller swaps Message for
    /// MessageTournamentTruck, while Positive and Negative serve both.
    /// </summary>
    public static class Windows_Message_ConfirmSellTruck
    {
        public static string Message => Text("Windows/Message/ConfirmSellTruck/Message");
        public static string MessageTournamentTruck => Text("Windows/Message/ConfirmSellTruck/MessageTournamentTruck");
        public static string Negative => Text("Windows/Message/ConfirmSellTruck/Negative");
        public static string Positive => Text("Windows/Message/ConfirmSellTruck/Positive");
    }

    public static class Windows_Message_Delivery
    {
        public static string Message => Text("Windows/Message/Delivery/Message");
    }

    /// <summary>
    /// Has a heading and a button but no Message, so the body must come from another class, such as
    /// Windows_MessageBox.
    /// </summary>
    public static class Windows_Message_Error
    {
        public static string Title => Text("Windows/Message/Error/Title");
        public static string Positive => Text("Windows/Message/Error/Positive");
    }

    public static class Windows_Message_ProfileAlreadyLinked
    {
        public static string Title => Text("Windows/Message/ProfileAlreadyLinked/Title");
        public static string Message => Text("Windows/Message/ProfileAlreadyLinked/Message");
    }

    /// <summary>
    /// Message and MessageWithParam are alternatives under one Title; the second is for a caller
    /// that has a value to show.
    /// </summary>
    public static class Windows_Message_PurchaseNotFinished
    {
        public static string Title => Text("Windows/Message/PurchaseNotFinished/Title");
        public static string Message => Text("Windows/Message/PurchaseNotFinished/Message");
        public static string MessageWithParam => Text("Windows/Message/PurchaseNotFinished/MessageWithParam");
    }

    /// <summary>
    /// A purchase that waits has its own text, apart from Windows_Message_PurchaseNotFinished, so
    /// the two states should not be merged. There is no Title in this branch.
    /// </summary>
    public static class Windows_Message_PurchaseWaitingForParentsApproval
    {
        public static string Message => Text("Windows/Message/PurchaseWaitingForParentsApproval/Message");
    }

    /// <summary>
    /// Holds the question but no labels for the answers; the general ones are Buttons.Yes and
    /// Buttons.No.
    /// </summary>
    public static class Windows_Message_QuitGame
    {
        public static string Title => Text("Windows/Message/QuitGame/Title");
        public static string Message => Text("Windows/Message/QuitGame/Message");
    }

    /// <summary>
    /// The other text about layers is Customization.MaxDecalLayersReached, in a different branch.
    /// </summary>
    public static class Windows_Message_RemoveDecalLayer
    {
        public static string Title => Text("Windows/Message/RemoveDecalLayer/Title");
        public static string Message => Text("Windows/Message/RemoveDecalLayer/Message");
    }

    /// <summary>
    /// Reporting a nickname and failing to change one are separate matters; the text for the latter
    /// is Windows_MessageBox.NicknameChangeError.
    /// </summary>
    public static class Windows_Message_ReportNickname
    {
        public static string Title => Text("Windows/Message/ReportNickname/Title");
        public static string Message => Text("Windows/Message/ReportNickname/Message");
    }

    public static class Windows_Message_ShowDeliveredUpgrade
    {
        public static string Title => Text("Windows/Message/ShowDeliveredUpgrade/Title");
        public static string Message => Text("Windows/Message/ShowDeliveredUpgrade/Message");
        /// <summary>
        /// A third text beside the usual pair. No parts are passed with it, so the call is the same
        /// whatever was delivered.
        /// </summary>
        public static string List => Text("Windows/Message/ShowDeliveredUpgrade/List");
    }

    public static class Windows_Message_ShowHalloweenTruck
    {
        public static string Title => Text("Windows/Message/ShowHalloweenTruck/Title");
        public static string Message => Text("Windows/Message/ShowHalloweenTruck/Message");
    }

    /// <summary>
    /// Has no Title, unlike Windows_NotEnoughGold and Windows_NotEnoughMoney, so code shared by the
    /// three windows cannot read the same property for each.
    /// </summary>
    public static class Windows_NotEnoughFuel
    {
        public static string ConfirmBuyText => Text("Windows/NotEnoughFuel/ConfirmBuyText");
        public static string AdUnavailable => Text("Windows/NotEnoughFuel/AdUnavailable");
    }

    public static class Windows_NotEnoughGold
    {
        public static string Title => Text("Windows/NotEnoughGold/Title");
    }

    public static class Windows_NotEnoughMoney
    {
        public static string Title => Text("Windows/NotEnoughMoney/Title");
    }

    /// <summary>
    /// The word Window is part of the path here, as in Windows_GarageCollectionWindow and
    /// Windows_SpecialDeliveryWindow. Branches such as Windows/Shop go without it, so copy a path
    /// from the literal and do not guess it.
    /// </summary>
    public static class Windows_OpenSafeWindow
    {
        public static string Bubble => Text("Windows/OpenSafeWindow/Bubble");
        public static string FullLabel => Text("Windows/OpenSafeWindow/FullLabel");
    }

    public static class Windows_PaidRace
    {
        public static string Message => Text("Windows/PaidRace/Message");
    }

    /// <summary>
    /// Painting has texts in two branches: this one under Windows and the classes that start with
    /// Customization.
    /// </summary>
    public static class Windows_Paints_ConfirmSkipPaintPurchase
    {
        public static string Title => Text("Windows/Paints/ConfirmSkipPaintPurchase/Title");
        public static string Message => Text("Windows/Paints/ConfirmSkipPaintPurchase/Message");
    }

    /// <summary>
    /// The path ends in PartSetup, while the tutorial's class for SocketFit says PartSetupWindow.
    /// </summary>
    public static class Windows_PartSetup
    {
        public static string Title => Text("Windows/PartSetup/Title");
    }

    /// <summary>
    /// Local, Cloud and New each have a name and a description, so a choice takes two texts with
    /// the same prefix. New also has a question of its own in ConfirmMessageNew, which leaves
    /// ConfirmMessage for the other two.
    /// </summary>
    public static class Windows_PlayerProgressConflict
    {
        public static string ConfirmMessage => Text("Windows/PlayerProgressConflict/ConfirmMessage");
        public static string Cloud => Text("Windows/PlayerProgressConflict/Cloud");
        public static string Title => Text("Windows/PlayerProgressConflict/Title");
        public static string Description => Text("Windows/PlayerProgressConflict/Description");
        public static string Local => Text("Windows/PlayerProgressConflict/Local");
        public static string LocalDescription => Text("Windows/PlayerProgressConflict/LocalDescription");
        public static string CloudDescription => Text("Windows/PlayerProgressConflict/CloudDescription");
        public static string ConfirmMessageNew => Text("Windows/PlayerProgressConflict/ConfirmMessageNew");
        public static string New => Text("Windows/PlayerProgressConflict/New");
        public static string NewDescription => Text("Windows/PlayerProgressConflict/NewDescription");
        public static string Confirm => Text("Windows/PlayerProgressConflict/Confirm");
    }

    public static class Windows_Profile
    {
        public static string Title => Text("Windows/Profile/Title");
        public static string Nickname => Text("Windows/Profile/Nickname");
        /// <summary>
        /// Windows/Profile/Statistics is both this term and the branch of
        /// Windows_Profile_Statistics. A class nested in Windows_Profile could not share a name
        /// with this property in C#, which the flat class names avoid.
        /// </summary>
        public static string Statistics => Text("Windows/Profile/Statistics");
        public static string Avatar => Text("Windows/Profile/Avatar");
    }

    /// <summary>
    /// ProfileLocal is a branch of its own and not a part of Windows/Profile, as no slash parts the
    /// two words.
    /// </summary>
    public static class Windows_ProfileLocal
    {
        public static string Title => Text("Windows/ProfileLocal/Title");
        public static string Message => Text("Windows/ProfileLocal/Message");
    }

    /// <summary>
    /// Labels without their figures, declared by the alphabet. A screen that wants another order,
    /// such as earned beside spent, must set it itself.
    /// </summary>
    public static class Windows_Profile_Statistics
    {
        public static string BossesBeaten => Text("Windows/Profile/Statistics/BossesBeaten");
        public static string CareerProgress => Text("Windows/Profile/Statistics/CareerProgress");
        public static string ChestsOpened => Text("Windows/Profile/Statistics/ChestsOpened");
        public static string DailyRacesWon => Text("Windows/Profile/Statistics/DailyRacesWon");
        public static string DailyTournaments => Text("Windows/Profile/Statistics/DailyTournaments");
        public static string FastestFinish => Text("Windows/Profile/Statistics/FastestFinish");
        public static string GoldEarned => Text("Windows/Profile/Statistics/GoldEarned");
        public static string GoldSpent => Text("Windows/Profile/Statistics/GoldSpent");
        public static string MoneyEarned => Text("Windows/Profile/Statistics/MoneyEarned");
        public static string MoneySpent => Text("Windows/Profile/Statistics/MoneySpent");
        public static string PerfectLaunches => Text("Windows/Profile/Statistics/PerfectLaunches");
        public static string PerfectShifts => Text("Windows/Profile/Statistics/PerfectShifts");
        public static string RacesPlayed => Text("Windows/Profile/Statistics/RacesPlayed");
        public static string RacesWon => Text("Windows/Profile/Statistics/RacesWon");
        /// <summary>
        /// The heading among the labels, so code that walks this class must not take it for a
        /// figure.
        /// </summary>
        public static string Title => Text("Windows/Profile/Statistics/Title");
        public static string TournamentWins => Text("Windows/Profile/Statistics/TournamentWins");
        public static string TrucksInGarage => Text("Windows/Profile/Statistics/TrucksInGarage");
        /// <summary>
        /// The rate is not worked out here from RacesWon and RacesPlayed; this is the word beside
        /// it.
        /// </summary>
        public static string WinRate => Text("Windows/Profile/Statistics/WinRate");
    }

    public static class Windows_PromoCode
    {
        public static string Title => Text("Windows/PromoCode/Title");
        public static string Placeholder => Text("Windows/PromoCode/Placeholder");
        public static string Claim => Text("Windows/PromoCode/Claim");
    }

    /// <summary>
    /// Daily, Series and Tournament each have a matching Windows_StartRace_ class; Ladder has none.
    /// </summary>
    public static class Windows_RaceSelection
    {
        public static string Daily => Text("Windows/RaceSelection/Daily");
        public static string Ladder => Text("Windows/RaceSelection/Ladder");
        public static string Series => Text("Windows/RaceSelection/Series");
        public static string Tournament => Text("Windows/RaceSelection/Tournament");
    }

    /// <summary>
    /// Notifications is here a part of the reward window. The texts of the notifications themselves
    /// are in the classes that start with Notifications_.
    /// </summary>
    public static class Windows_RewardWindow_Notifications
    {
        public static string QuestionText => Text("Windows/RewardWindow/Notifications/QuestionText");
        public static string AnswerPositive => Text("Windows/RewardWindow/Notifications/AnswerPositive");
        public static string AnswerNegative => Text("Windows/RewardWindow/Notifications/AnswerNegative");
    }

    public static class Windows_ServerWaiting
    {
        public static string Message => Text("Windows/ServerWaiting/Message");
    }

    public static class Windows_Settings
    {
        public static string Title => Text("Windows/Settings/Title");
    }

    /// <summary>
    /// Currency, Gold and Money are three terms; a heading for both kinds of money does not follow
    /// from the names of the two.
    /// </summary>
    public static class Windows_Shop
    {
        public static string Chests => Text("Windows/Shop/Chests");
        public static string Currency => Text("Windows/Shop/Currency");
        public static string Gold => Text("Windows/Shop/Gold");
        public static string Money => Text("Windows/Shop/Money");
        public static string Offers => Text("Windows/Shop/Offers");
        public static string Parts => Text("Windows/Shop/Parts");
        public static string Title => Text("Windows/Shop/Title");
        public static string Chips => Text("Windows/Shop/Chips");
        public static string Trucks => Text("Windows/Shop/Trucks");
        /// <summary>
        /// Both a term and the branch of Windows_Shop_Loyalty, which is why that class cannot be
        /// nested here under the name Loyalty.
        /// </summary>
        public static string Loyalty => Text("Windows/Shop/Loyalty");
    }

    public static class Windows_Shop_Loyalty
    {
        public static string TapToClaim => Text("Windows/Shop/Loyalty/TapToClaim");
    }

    public static class Windows_SpecialDeliveryWindow
    {
        public static string Title => Text("Windows/SpecialDeliveryWindow/Title");
        public static string Message => Text("Windows/SpecialDeliveryWindow/Message");
        public static string Button => Text("Windows/SpecialDeliveryWindow/Button");
    }

    /// <summary>
    /// Nothing falls back from a kind of race to this class. Where a kind has no text of its own,
    /// the caller must choose the one from here.
    /// </summary>
    public static class Windows_StartRace
    {
        public static string Title => Text("Windows/StartRace/Title");
        public static string Reward => Text("Windows/StartRace/Reward");
        public static string Race => Text("Windows/StartRace/Race");
        public static string Distance => Text("Windows/StartRace/Distance");
    }

    public static class Windows_StartRace_Career
    {
        public static string Title => Text("Windows/StartRace/Career/Title");
        public static string Reward => Text("Windows/StartRace/Career/Reward");
    }

    /// <summary>
    /// Has Name and TitleFinish but no Title, so code that reads Title for the other kinds of race
    /// needs a case for the championship.
    /// </summary>
    public static class Windows_StartRace_Championship
    {
        public static string Name => Text("Windows/StartRace/Championship/Name");
        public static string TitleFinish => Text("Windows/StartRace/Championship/TitleFinish");
        public static string Reward => Text("Windows/StartRace/Championship/Reward");
        public static string CalculationResult => Text("Windows/StartRace/Championship/CalculationResult");
        /// <summary>
        /// RewardMessage and Reward are two terms, as are CalculationMessage and CalculationResult;
        /// the shared first word does not make one stand in for the other.
        /// </summary>
        public static string RewardMessage => Text("Windows/StartRace/Championship/RewardMessage");
        public static string InfoMessage => Text("Windows/StartRace/Championship/InfoMessage");
        public static string CalculationMessage => Text("Windows/StartRace/Championship/CalculationMessage");
    }

    /// <summary>
    /// One question with three ways on: RaceAnyway, Upgrades and Back. The word for the difficulty
    /// itself is Difficulty.Extreme.
    /// </summary>
    public static class Windows_StartRace_ConfirmExtremeRace
    {
        public static string Message => Text("Windows/StartRace/ConfirmExtremeRace/Message");
        public static string RaceAnyway => Text("Windows/StartRace/ConfirmExtremeRace/RaceAnyway");
        public static string Upgrades => Text("Windows/StartRace/ConfirmExtremeRace/Upgrades");
        public static string Back => Text("Windows/StartRace/ConfirmExtremeRace/Back");
    }

    /// <summary>
    /// The rules have a heading of their own, RulesTitle, apart from Title.
    /// </summary>
    public static class Windows_StartRace_Daily
    {
        public static string Title => Text("Windows/StartRace/Daily/Title");
        public static string Reward => Text("Windows/StartRace/Daily/Reward");
        public static string Rules => Text("Windows/StartRace/Daily/Rules");
        public static string RulesTitle => Text("Windows/StartRace/Daily/RulesTitle");
    }

    /// <summary>
    /// The name is part of the three literals as well as of the class. The class can be renamed
    /// together with its callers, but the literals must stay as the tables have them.
    /// </summary>
    public static class Windows_StartRace_ZorereRadu
    {
        public static string Title => Text("Windows/StartRace/ZorereRadu/Title");
        public static string Reward => Text("Windows/StartRace/ZorereRadu/Reward");
        public static string Info => Text("Windows/StartRace/ZorereRadu/Info");
    }

    /// <summary>
    /// Not to be mixed up with StartSeriesRace in LocalizationTermParams, a branch that has no
    /// class here.
    /// </summary>
    public static class Windows_StartRace_Series
    {
        public static string Title => Text("Windows/StartRace/Series/Title");
        public static string Reward => Text("Windows/StartRace/Series/Reward");
    }

    /// <summary>
    /// What can go wrong with a tournament is told by the texts in Windows_MessageBox_Tournament.
    /// </summary>
    public static class Windows_StartRace_Tournament
    {
        public static string Title => Text("Windows/StartRace/Tournament/Title");
        public static string Reward => Text("Windows/StartRace/Tournament/Reward");
    }

    public static class Windows_Trucks
    {
        public static string Title => Text("Windows/Trucks/Title");
        public static string Garage => Text("Windows/Trucks/Garage");
        /// <summary>
        /// Windows/Trucks/Store is a term, while Windows/TrucksStore, without the slash, is a
        /// branch with a Title.
        /// </summary>
        public static string Store => Text("Windows/Trucks/Store");
        public static string Collection => Text("Windows/Trucks/Collection");
    }

    public static class Windows_TrucksStore
    {
        public static string Title => Text("Windows/TrucksStore/Title");
    }

    /// <summary>
    /// In many tutorial classes the last step of the path is a place, such as Menu, TierPanel or
    /// ShopWindow, and the step before it is the lesson. A lesson with texts for two places has two
    /// classes.
    /// </summary>
    public static class Windows_Tutorial_DailyReward_Menu
    {
        public static string Message => Text("Windows/Tutorial/DailyReward/Menu/Message");
    }

    public static class Windows_Tutorial_FreeChest_Menu
    {
        public static string Message => Text("Windows/Tutorial/FreeChest/Menu/Message");
    }

    public static class Windows_Tutorial_FreeChest_ShopWindow
    {
        public static string Message => Text("Windows/Tutorial/FreeChest/ShopWindow/Message");
    }

    /// <summary>
    /// The last step names a control here, as in the Pedal class, and not a place. GearUpLongPress
    /// under Windows_Character_Tutorial is a different term.
    /// </summary>
    public static class Windows_Tutorial_Initial_GearUp
    {
        public static string Message => Text("Windows/Tutorial/Initial/GearUp/Message");
    }

    public static class Windows_Tutorial_Initial_Pedal
    {
        public static string Message => Text("Windows/Tutorial/Initial/Pedal/Message");
    }

    /// <summary>
    /// This lesson has one text for Menu and one for TierPanel, both called Message. Taking the
    /// wrong class compiles and shows the wrong hint.
    /// </summary>
    public static class Windows_Tutorial_RaceCareerInvincible_Menu
    {
        public static string Message => Text("Windows/Tutorial/RaceCareerInvincible/Menu/Message");
    }

    public static class Windows_Tutorial_RaceCareerInvincible_TierPanel
    {
        public static string Message => Text("Windows/Tutorial/RaceCareerInvincible/TierPanel/Message");
    }

    /// <summary>
    /// The three classes of this lesson stand in the order of the alphabet, InRace first, which is
    /// not the order in which a player meets them.
    /// </summary>
    public static class Windows_Tutorial_RaceCareerWithNitrous_InRace
    {
        public static string Message => Text("Windows/Tutorial/RaceCareerWithNitrous/InRace/Message");
    }

    public static class Windows_Tutorial_RaceCareerWithNitrous_Menu
    {
        public static string Message => Text("Windows/Tutorial/RaceCareerWithNitrous/Menu/Message");
    }

    public static class Windows_Tutorial_RaceCareerWithNitrous_PreCountDownRace
    {
        public static string Message => Text("Windows/Tutorial/RaceCareerWithNitrous/PreCountDownRace/Message");
    }

    /// <summary>
    /// The ladder has a text for TierPanel but none for Menu, unlike the series below, which has
    /// both.
    /// </summary>
    public static class Windows_Tutorial_RaceLadder_TierPanel
    {
        public static string Message => Text("Windows/Tutorial/RaceLadder/TierPanel/Message");
    }

    public static class Windows_Tutorial_RaceSeries_Menu
    {
        public static string Message => Text("Windows/Tutorial/RaceSeries/Menu/Message");
    }

    public static class Windows_Tutorial_RaceSeries_TierPanel
    {
        public static string Message => Text("Windows/Tutorial/RaceSeries/TierPanel/Message");
    }

    /// <summary>
    /// Has a Message of its own beside those for Menu and PartSetupWindow, so this path leads both
    /// to a text and to further branches.
    /// </summary>
    public static class Windows_Tutorial_SocketFit
    {
        public static string Message => Text("Windows/Tutorial/SocketFit/Message");
    }

    public static class Windows_Tutorial_SocketFit_Menu
    {
        public static string Message => Text("Windows/Tutorial/SocketFit/Menu/Message");
    }

    public static class Windows_Tutorial_SocketFit_PartSetupWindow
    {
        public static string Message => Text("Windows/Tutorial/SocketFit/PartSetupWindow/Message");
    }

    /// <summary>
    /// Has a Title beside its Message, which the other Windows_Tutorial_ classes do not.
    /// </summary>
    public static class Windows_Tutorial_UpgradeNitrous
    {
        public static string Message => Text("Windows/Tutorial/UpgradeNitrous/Message");
        public static string Title => Text("Windows/Tutorial/UpgradeNitrous/Title");
    }

    public static class Windows_Tutorial_UpgradeNitrous_Menu
    {
        public static string Message => Text("Windows/Tutorial/UpgradeNitrous/Menu/Message");
    }

    /// <summary>
    /// The seven DescriptionStage texts match the seven named parts in UpgradeNames. The general
    /// word Upgrade has no description, so code that falls back to it for a name finds none here.
    /// </summary>
    public static class Windows_Upgrades
    {
        public static string DescriptionStageBody => Text("Windows/Upgrades/DescriptionStageBody");
        public static string DescriptionStageEngine => Text("Windows/Upgrades/DescriptionStageEngine");
        public static string DescriptionStageIntake => Text("Windows/Upgrades/DescriptionStageIntake");
        public static string DescriptionStageNitrous => Text("Windows/Upgrades/DescriptionStageNitrous");
        public static string DescriptionStageTransmission => Text("Windows/Upgrades/DescriptionStageTransmission");
        public static string DescriptionStageTurbo => Text("Windows/Upgrades/DescriptionStageTurbo");
        public static string DescriptionStageTires => Text("Windows/Upgrades/DescriptionStageTires");
        public static string Title => Text("Windows/Upgrades/Title");
        /// <summary>
        /// The spelling is part of the term: another spelling in the literal asks for another term.
        /// </summary>
        public static string SlotUnavailiableMessage => Text("Windows/Upgrades/SlotUnavailiableMessage");
        /// <summary>
        /// Its parameters are Rarity and Component, named in
        /// LocalizationTermParams.Windows.Upgrades.ImportParts.
        /// </summary>
        public static string ImportParts => Text("Windows/Upgrades/ImportParts");
    }

    /// <summary>
    /// Explains a refusal; whether the part is unlocked must be tested before the pair is read.
    /// </summary>
    public static class Windows_Upgrades_RemovePartIsNotUnlocked
    {
        public static string Title => Text("Windows/Upgrades/RemovePartIsNotUnlocked/Title");
        public static string Message => Text("Windows/Upgrades/RemovePartIsNotUnlocked/Message");
    }

    /// <summary>
    /// The second tier is written into the term itself, so a suggestion for another tier needs a
    /// term of its own.
    /// </summary>
    public static class Windows_Upgrades_SuggestBuyTierTwoTruck
    {
        public static string Title => Text("Windows/Upgrades/SuggestBuyTierTwoTruck/Title");
        public static string Message => Text("Windows/Upgrades/SuggestBuyTierTwoTruck/Message");
    }
}
