/*
 * Goes through the localization table in two checks: one that each term has the same columns,
 * blanks and tags in all languages and only signs the fonts have, the other that it fits where it
 * is shown. The row "Term" holds the languages, and a text's position in its row tells its
 * language; the first column is the measure for the others. The place is found by matching the
 * term against kinds from the top down. Lengths are counted without tags and with sample values in
 * the blanks.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>Every text in every language: complete, with the same blanks to fill, and short enough for its place.</summary>
sealed partial class TextChecks(ContentSet set) : Checks(set)
{
    /// <summary>Kinds of places by the names of their texts, and how many signs they hold. The first pattern that fits counts.</summary>
    static readonly (string Pattern, string Kind, int Signs)[] places =
    [
        (@"^(?:Days|Hours|Minutes|Seconds|Milliseconds|RewardValue|Race/.*Unit.*|Tiers/Abbreviation|Labels/(FuelRibbon|Bonus))$", "unit", 8),
        (@"^(?:OK|Buttons/(Yes|No|Info|DailyReward/.*)|SimpleActions/.*|.*/(Positive|Negative)|Notifications/.*/(Upgrade|Close))$", "button", 14),
        (@"^(?:Windows/(Confirm|Character/ConfirmBuyTruck/(Buy|Cancel)|ChangeAvatar/ApplyChanges|HalloweenHarvest/View|PromoCode/Claim))$", "button", 14),
        (@"^(?:Windows/(PlayerProgressConflict/(Choose|Local|Cloud|New|Replace)|RewardWindow/Notifications/Answer.*|SpecialDeliveryWindow/Button))$", "button", 14),
        (@"^(?:Windows/StartRace/ConfirmExtremeRace/(RaceAnyway|Upgrades|Back))$", "button", 14),
        (@"^(?:Labels/(Free|FreeNow|Collect|Go|Next|Resume|Restart|Quit|Video|StartRace|NextRace|Fit|Remove|Close))$", "button", 14),
        (@"^(?:Labels/(Turn|Size|SignIn|ChangeName|Spin|Open|RateNow|RateNever|Throttle|GearUp|GearDown|Gear|Key.*|Support|Help))$", "button", 14),
        (@"^(?:Labels/(Present|Roulette|Safe|Ready|Challenges|Customize|FinishAll|Stage|Full|Won|Boss|Defeated|Winner|Today|Day))$", "badge", 12),
        (@"^(?:Labels/TakeTruck)$", "wide button", 18),
        (@"^(?:Labels/(SelectTruck|RequiredTier|NamePrice))$", "main button", 32),
        (@"^(?:LocalCarDriver|OtherCarDriver|CarItemsRarity/.*|UpgradeNames/.*|Difficulty/.*|Collectible/Items)$", "cell", 14),
        (@"^(?:Customization/(Decal|Paint|Bumper|Lights|Tubes|Mirrors|Cabine|Wheels|Default|Fitted|DecalCategory/.*))$", "cell", 14),
        (@"^(?:Windows/(Shop/[^/]+|Trucks/.*|ChangeAvatar/(Face|Frame|Badge)|Main/.*|Profile/(Nickname|Statistics|Avatar)|LuckyWheel/(Truck|Claimed)))$", "cell", 14),
        (@"^(?:Customization/PaintTypeCategory/.*)$", "category", 16),
        (@"^(?:Windows/RaceSelection/(Daily|Ladder|Series|Tournament))$", "mark", 16),
        (@"^(?:Race/(GearChangeRating|RPMRegion)/.*|Windows/Tutorial/.*/(GearUp|InRace)/Message)$", "rating", 20),
        (@"^(?:Windows/Profile/Statistics/.*)$", "statistic", 28),
        (@"^(?:DailyQuests/.*|Windows/HalloweenHarvest/Description)$", "quest", 34),
        (@"^(?:(BossNames|TeamNames)/.*)$", "name", 17),
        (@"^(?:(TruckNames|TrackNames)/.*|Tiers/Tier|Windows/(ChangeAvatar/LockedItemHint|Upgrades/SlotUnavailiableMessage))$", "label", 24),
        (@"^(?:Windows/Character/(Name|Position|GirlName|GirlPosition|SellerName|SellerPosition)|Windows/GarageCollectionWindow/(FilterSort|Performance|Tier))$", "label", 24),
        (@"^(?:BossGreetings/.*)$", "greeting", 74),
        (@"^(?:BossDefeated/.*)$", "farewell", 160),
        (@"^(?:Talk/.*)$", "talk", 74),
        (@"^(?:Windows/Tutorial/.*(Message|_v2))$", "bubble", 76),
        (@"^(?:Notifications/.*/Message|Windows/RaceSelection/.*(Hint|Message).*)$", "notice", 90),
        (@"^(?:Tips/.*)$", "tip", 90),
        (@"^(?:Mail/.*Text)$", "letter", 240),
        (@"^(?:Help/.*/Text)$", "help", 280),
        (@"^(?:Labels/(.*Text|DailyIntro|RateQuestion|NameQuestion|NoLetters|BadWord|TakeHint|PartSources))$", "line", 64),
        (@"^(?:Windows/(EndRace/HintWatchAd|StartRace/(Career|Series|Tournament)/Description|ProfileLocal/Message|PromoCode/(Message|InvalidCode)|PlayerProgressConflict/Description|Upgrades/Description.*))$", "line", 64),
        (@"^(?:Labels/(VideoChest|NextSlot|FuelVideo|NoParts|Inside|NoSharing|OpensBrowser|UpgradeTo|Continue|Skip|AllTrucks|FirstRace|LastDay))$", "hint", 48),
        (@"^(?:Customization/(AvailableOnTier|NotCustomizable|NotPaintable|MaxDecalLayersReached)|Windows/(PlayerProgressConflict/NewDescription|StartRace/ZorereRadu/Info))$", "hint", 48),
        (@"^(?:.*/(Title|.*Title|Header|.*Header)|Mail/.*|Labels/.*)$", "title", 28),
        (@"^(?:Collectible/.*|Windows/(GarageCollection/Empty|Halloween2020Popup/(StartsIn|EndsIn)|StartRace/.*(Name|Reward|Race|Distance.*|TitleFinish|CalculationResult)))$", "title", 28),
        (@"^(?:Windows/(EndRace/Reward|OpenSafeWindow/FullLabel|LuckyWheel/NotEnoughChips|Upgrades/ImportParts|PromoCode/Placeholder|PlayerProgressConflict/(Confirm|.*Description|On.*|CurrentlyPlaying|LastPlayed)))$", "title", 28),
        (@"^(?:.*)$", "message", 120),
    ];

    /// <summary>
    /// The order decides: Labels/Free stops at "button" with 14 signs, though "Labels/.*" further
    /// down would allow 28. The last pattern takes whatever is left, so the lookup finds a kind for
    /// each term, and a new row has to go above it.
    /// </summary>
    static readonly (Regex Name, string Kind, int Signs)[] kinds = [.. places.Select(place => (new Regex(place.Pattern), place.Kind, place.Signs))];

    readonly Dictionary<string, string[]> table = set["localization"].ToObject<Dictionary<string, string[]>>()!;

    string[] Languages => table["Term"];

    /// <summary>
    /// Skips the heading row by position, so "Term" must be the first entry in the JSON; the
    /// dictionary is only filled, never thinned out, and gives its entries back in that order.
    /// </summary>
    IEnumerable<KeyValuePair<string, string[]>> Texts => table.Skip(1);

    public void TextsAreTheSameInAllLanguages()
    {
        var signs = SignsOfAllFonts();
        foreach (var (term, texts) in Texts)
        {
            // A wrong number of columns is reported and the work goes on: Zip stops at the shorter
            // side, so the columns that exist are still checked.
            faults.Check(texts.Length == Languages.Length, "localization", term, "columns", $"{texts.Length} instead of {Languages.Length}");
            foreach (var (language, text) in Languages.Zip(texts))
            {
                Check(!string.IsNullOrWhiteSpace(text) && text == text.Trim() && !text.Contains("  "), "is empty or has blanks too many");
                // Both sides are sorted, so a translation may move {count} and {cost} about, but
                // must hold each as often as the first column does.
                Check(Blanks(text).SequenceEqual(Blanks(texts[0])), "has other blanks to fill than English");
                Check(Tags(text).SequenceEqual(Tags(texts[0])), "has other tags than English");
                Check(Tag().Replace(text, "").All(sign => sign == '\n' || signs.Contains(sign)), "has signs that a font lacks");
                Check(language != "French" || !LooseMark().IsMatch(text), "lets a line break between a word and its mark: a no-break space belongs there");

                void Check(bool isRight, string what) => faults.Check(isRight, "localization", term, language, $"{what}: {text}");
            }
        }
    }

    public void TextsFitTheirPlaces()
    {
        foreach (var (term, texts) in Texts)
        {
            var (_, kind, signs) = kinds.First(place => place.Name.IsMatch(term));
            foreach (var (column, language) in Languages.Index())
            {
                // Needs a full row, as it reads the text by column. A blank counts as its sample:
                // "Pay {cost}" is 4 signs and the 7 of "120,000", so 11, which fits a button of
                // 14.
                var length = Filled(term, texts[column], column).Length;
                faults.Check(length <= signs, "localization", term, language, $"{length} signs, a {kind} holds {signs}: {texts[column]}");
            }
        }
    }

    /// <summary>The text as it is seen at its longest.</summary>
    string Filled(string term, string text, int column) => Blank().Replace(Tag().Replace(text, ""), blank => blank.Groups[1].Value switch
    {
        "Component" => Longest("UpgradeNames/", column),
        "Rarity" => Longest("CarItemsRarity/", column),
        "Racer" or "RacerName" => content[Economy]["Story"]!.Select(race => table["BossNames/" + race["Racer"]][column]).MaxBy(name => name.Length)!,
        "player_nick" => "Tarmac Tess",
        "count" => "600",
        "Reward" => "10,000",
        "Date" => "31.12.2026",
        "cost" => "120,000",
        [>= '0' and <= '9'] when WithTruck().IsMatch(term) => "Blue Norther",
        _ => "50",
    });

    /// <summary>
    /// Looks in the one column, so a French text is filled with the longest French word and not
    /// with a longer one from another language.
    /// </summary>
    string Longest(string folder, int column) =>
        Texts.Where(text => text.Key.StartsWith(folder, StringComparison.Ordinal)).Select(text => text.Value[column]).MaxBy(text => text.Length)!;

    static IEnumerable<string> Blanks(string text) => Blank().Matches(text).Select(match => match.Value).Order();

    static IEnumerable<string> Tags(string text) => Tag().Matches(text).Select(match => match.Value).Order();

    /// <summary>
    /// An intersection: a sign that one of the fonts lacks drops out, even if the others have it.
    /// The first character of a glyph's first entry is its sign. Aggregate has no start value, so
    /// at least one font must pass the filter.
    /// </summary>
    static HashSet<char> SignsOfAllFonts()
    {
        var fonts = JObject.Parse(ContentSet.Text("fonts", "letters.json"))["fonts"]!;
        // The font of the countdown has its few signs only.
        return fonts.Where(font => (string)font["name"]! != "countdown")
            .Select(font => font["glyphs"]!.Select(glyph => ((string)glyph[0]!)[0]))
            .Aggregate((some, others) => some.Intersect(others))
            .ToHashSet();
    }

    /// <summary>
    /// Group 1 is the name without braces, by which Filled chooses the sample. Only letters, digits
    /// and underscores make a blank: {player_nick} is one, {0:N0} is not and counts as plain text.
    /// </summary>
    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Blank();

    /// <summary>
    /// These are ordinary spaces, so a no-break space beside the mark does not match and passes.
    /// </summary>
    [GeneratedRegex(" [:;?!»]|« ")]
    private static partial Regex LooseMark();

    /// <summary>
    /// Runs to the next closing bracket, over line breaks too; an opening bracket that is never
    /// closed stays as text.
    /// </summary>
    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// Terms in which a numbered blank is filled with a truck's name: {0} counts as the 12 signs of
    /// "Blue Norther", elsewhere as the 2 of "50". That goes for a single digit; {10} counts as
    /// "50" here as well.
    /// </summary>
    [GeneratedRegex("^(Notifications/.*|Windows/Character/ConfirmBuyTruck/.*|Windows/Message/ShowDelivered.*)$")]
    private static partial Regex WithTruck();
}
