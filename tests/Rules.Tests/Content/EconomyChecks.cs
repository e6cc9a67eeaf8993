/*
 * Checks prices, products, prizes, avatars, tiers, letters and decals, both for their own values
 * and against the other documents they name. Typed values come from rows and config, while other
 * documents are walked as JSON trees through content. Each public method is a check of its own,
 * found and run by Checks, and it adds to the faults of its instance without stopping at the
 * first. Data of an unexpected shape may still throw and end it. A new public method becomes a
 * check, so helpers have to be private.
 */
using System.Text.RegularExpressions;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>Numbers, prizes, products, looks and everything else that documents name.</summary>
sealed partial class EconomyChecks(ContentSet set) : Checks(set)
{
    const int TournamentRivals = 12;

    /// <summary>
    /// LeftOut was filled while the set was built, from what the reader reported for the two typed
    /// documents.
    /// </summary>
    public void TheGameLeavesNothingOut() => faults.Lines.AddRange(content.LeftOut);

    public void NumbersAreInTheirRanges()
    {
        faults.Check(rows.Rank.RankK > 0, Economy, "Rank", "RankK", "must be above 0");
        faults.Check(rows.Globals.AdsRankDivider > 0, Economy, "Globals", "AdsRankDivider", "must be above 0");
        faults.Check(rows.Globals.TruckDecalBaseSilverCost > 0, Economy, "Globals", "TruckDecalBaseSilverCost", "must be above 0");
        // The time to a full tank is shown as one step for each missing unit.
        faults.Check(rows.Fuel.FuelDelta == 1, Economy, "Fuel", "FuelDelta", "must be 1");
        faults.Check(rows.Fuel.FuelDeltaTime > 0, Economy, "Fuel", "FuelDeltaTime", "must be above 0");
        faults.Check(config.MaxDecalLayerCount is >= 1 and <= 100, Database, "all", "MaxDecalLayerCount", "must be 1 to 100");
        faults.Check(rows.Fuel.FuelMax > 5, Economy, "Fuel", "FuelMax", "must be above 5");
        foreach (var (name, range) in new[]
        {
            ("Power", config.UpgradesVisibleRanges!.Power), ("Grip", config.UpgradesVisibleRanges.Grip),
            ("ShiftTime", config.UpgradesVisibleRanges.ShiftTime), ("Weight", config.UpgradesVisibleRanges.Weight),
        })
            faults.CheckRising("config", "UpgradesVisibleRanges", name, [range.minimum, range.maximum]);
        // The general ranges are checked along with those of the tiers; the difference has to rise
        // from hard over challenging to easy.
        foreach (var ranges in config.TierDifficultyRanges!.Values.Append(config.DifficultyRanges!))
            faults.CheckRising("config", "DifficultyRanges", "all", [ranges.DifferenceForHard, ranges.DifferenceForChallenging, ranges.DifferenceForEasy]);
        foreach (var (name, amounts) in new[] { ("cash", config.CurrencyRanges!.Cash), ("gold", config.CurrencyRanges.Gold) })
        {
            faults.CheckRising("config", "CurrencyRanges", name, amounts);
            // Pictures are numbered from 1, one for each amount, so three cash amounts need cash_1
            // to cash_3.
            for (var picture = 1; picture <= amounts.Count; picture++)
                CheckSprite($"{name}_{picture}", "config", "CurrencyRanges", name);
        }
    }

    public void EverySoundHasAClip()
    {
        foreach (var sound in Enum.GetValues<SoundsEnum>().Where(sound => sound != SoundsEnum.NoSound))
            CheckSound(sound.ToString(), "sounds", sound, "id");
    }

    public void EveryLookHasOnePrice()
    {
        // Sorted, the parts must equal the enum's values one for one, which finds missing, doubled
        // and foreign parts together.
        faults.Check(rows.TunePrices.Select(row => row.Component).Order().SequenceEqual(Enum.GetValues<CustomizablePart>()) && rows.TunePrices.TrueForAll(row => row.BasePrice > 0),
            Economy, "TunePrices", "Component", "wants exactly the 6 parts, each above 0");
        // Two comparisons joined by != give exactly one price: gold 5 with silver 0 passes, both
        // at 0 or both above 0 do not.
        foreach (var row in rows.CustomizationPrice)
            faults.Check((row.Gold > 0) != (row.Silver > 0), Economy, $"CustomizationPrice/{row.PrefabName}", row.Type.ToString(), "wants exactly one price");

        var paints = ((JObject)content["paints"]["SharedPaints"]!["dictionary"]!).Properties().ToList();
        foreach (var type in Enum.GetValues<CarPaintTypeEnum>())
            faults.Check(type == CarPaintTypeEnum.Default || paints.Exists(paint => paint.Name == type.ToString()), "paints", "SharedPaints", type.ToString(), "is missing");
        var colours = new HashSet<(CarPaintTypeEnum, int)>();
        var hasFreeColour = false;
        foreach (var paint in paints)
        {
            CheckText("Customization/PaintTypeCategory/" + paint.Name, "paints", paint.Name, "type");
            foreach (var (index, colour) in paint.Value["List"]!.Index())
            {
                faults.Check(Enum.TryParse<CarPaintColorEnum>((string?)colour["ColorName"], out var name), "paints", paint.Name, "ColorName", $"\"{colour["ColorName"]}\" is no colour");
                hasFreeColour |= name == CarPaintColorEnum.Custom;
                // A colour is known by its position in the paint's list, not by its name, so
                // inserting one shifts which price belongs to those behind it. A paint whose name
                // is not in the enum throws here.
                colours.Add((Enum.Parse<CarPaintTypeEnum>(paint.Name), index));
            }
        }
        faults.Check(hasFreeColour, "paints", "all", "ColorName", "no paint has a free colour");
        // Rows without a silver price count as missing.
        var priced = rows.PaintCost.Where(row => row.Silver > 0).Select(row => (row.PaintType, row.PaintIndex)).ToList();
        // The counts matter because SetEquals ignores doubles: with 3 colours and 4 rows, one of
        // them repeated, the sets are equal but 4 is not 3. The list of odd ones is then empty.
        faults.Check(priced.Count == colours.Count && colours.SetEquals(priced), Economy, "PaintCost", "PaintIndex",
            $"wants one price for each colour; odd ones: {string.Join(", ", colours.Except(priced).Concat(priced.Except(colours)))}");
    }

    public void EveryProductIsComplete()
    {
        faults.CheckUnique(Economy, "IAP/ID", rows.IAP.Select(row => row.ID));
        string[] sizes = ["handful", "pocket", "stack", "load", "stash", "truck"];
        foreach (var (money, amount) in new (string, Func<IAPServerData, int>)[] { ("cash", row => row.Silver), ("gold", row => row.Gold) })
        {
            // The amounts must rise from 0 in the order of sizes. A size without a product counts
            // as 0, so it breaks the rise once a smaller size has an amount. IDs are matched by
            // their ending, such as .handfulofcash.
            faults.CheckRising(Economy, "IAP", money, sizes.Select(
                size => rows.IAP.Find(row => row.ID.EndsWith($".{size}of{money}", StringComparison.Ordinal)) is { } row ? (float)amount(row) : 0).Prepend(0));
        }
        foreach (var boss in (string[])["sport", "urban", "schemes", "red_dragon", "dragon_blue", "dragon_brown", "sentinel", "desert_sunset"])
            faults.Check(rows.IAP.Exists(row => row.ID.EndsWith(".highstakes_" + boss, StringComparison.Ordinal)), Economy, "IAP", "ID", $"highstakes_{boss} is missing");
        // Products without an offer share the empty string, which would otherwise count as a
        // double.
        faults.CheckUnique(Economy, "IAP/OfferId", rows.IAP.Select(row => row.OfferId).Where(id => id != ""));
        // One product has to carry both the key and the prefab of the boss; finding them in two
        // different products is not enough.
        foreach (var boss in rows.TrucksData.Where(row => row.isHighStakesBoss))
        {
            faults.Check(rows.IAP.Exists(row => row.ConfigKey == boss.ConfigKey && row.PrefabName == boss.PrefabName),
                Economy, "IAP", "ConfigKey", $"nothing sells the daily boss {boss.ConfigKey}");
        }
        var safe = (string?)content["new-player"]["Safe"]!["IapID"];
        faults.Check(rows.IAP.Exists(row => row.ID == safe), "new-player", "Safe", "IapID", $"there is no product \"{safe}\"");
        faults.Check(rows.IAP.Exists(row => row.ID.Contains("starter2")), Economy, "IAP", "ID", "none contains \"starter2\"");

        foreach (var offer in content["offers"]["OffersClientData"]!)
        {
            var id = (string)offer["OfferId"]!;
            // The values of the properties are offer names. Empty ones are passed over, and the
            // offer's own ID is checked with them.
            foreach (var name in offer["SharedBannerWith"]!.Select(other => (string?)((JProperty)other).Value).Append(id))
                faults.Check(string.IsNullOrEmpty(name) || rows.IAP.Exists(row => row.OfferId == name), "offers", id, "OfferId", $"no product belongs to the offer \"{name}\"");
            CheckSprite((string)offer["BannerImageSprite"]!, "offers", id, "BannerImageSprite");
            if ((string?)offer["CarouselTruckName"] is { Length: > 0 } term)
                CheckText(term, "offers", id, "CarouselTruckName");
            CheckSound((string)offer["BannerShowSound"]!, "offers", id, "BannerShowSound");
        }
    }

    public void EveryPrizeHoldsSomethingToShow()
    {
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            // FindAll keeps the document's order, so the rows of a tier have to stand there by
            // rising position.
            var prizes = rows.DailyTournamentsRewards.FindAll(row => row.Tier == tier);
            faults.CheckRising(Economy, "DailyTournamentsRewards", tier.ToString(), prizes.Select(row => (float)row.Position).Prepend(0));
            // The count comes first, since prizes[^1] would throw on an empty list. The player and
            // 12 rivals make 13 places, so a last position of 12 fails and 13 passes.
            faults.Check(prizes.Count > 0 && prizes[^1].Position > TournamentRivals, Economy, "DailyTournamentsRewards", tier.ToString(), "the last place wins nothing");
            foreach (var row in prizes)
                faults.Check(row.Reward.RewardData.Values.Any(amount => amount > 0), Economy, $"DailyTournamentsRewards/{tier}", $"place {row.Position}", "wins nothing");
        }
        // Without a single spin the price becomes int.MaxValue, which an ordinary pack does not
        // reach, so one check covers both mistakes.
        var spin = rows.Halloween2021RollPrices.Find(row => row.Amount == 1)?.Chips ?? int.MaxValue;
        faults.Check(rows.Halloween2021ChipsPrices.Exists(row => row.Chips >= spin), Economy, "Halloween2021RollPrices", "Amount", "no single spin, or no pack that pays it");
        var wheel = content["new-player"]["Events"]!["Halloween2021Event"]!["Prizes"]!;
        faults.Check(wheel.Count() == 12, "new-player", "Halloween2021Event", "Prizes", "the wheel has 12 cells");
        foreach (var (name, chests) in new[] { ("Silver", rows.LoyaltySilverChestTrucksRewards), ("Gold", rows.LoyaltyGoldChestTrucksRewards) })
            faults.CheckRising(Economy, $"Loyalty{name}ChestTrucksRewards", "ChestsToOpen", chests.Select(row => (float)row.ChestsToOpen));

        // The reward window would wait for a card that never comes.
        var contents = new[] { "letters", "new-player", Economy }.SelectMany(document => content[document].SelectTokens("$..*").OfType<JObject>().Select(record => (document, record)));
        // A prize is known by its shape: a Trucks array and a plain Gold value. Records with a
        // TutorialStep are passed over even if they have both.
        foreach (var (document, prize) in contents.Where(entry => entry.record["Trucks"] is JArray && entry.record["Gold"] is JValue && entry.record["TutorialStep"] is null))
        {
            // Something to show is a filled array or a whole number above 0, experience aside.
            // {Gold: 0, Exp: 5, Trucks: []} has neither and is reported.
            faults.Check(prize.Properties().Any(field => field.Name != "Exp" && (field.Value is JArray { Count: > 0 } || field.Value is JValue { Type: JTokenType.Integer } amount && (int)amount > 0)),
                document, prize.Path, "all", "holds nothing, or only experience");
        }
    }

    public void EveryPersonTierLetterAndCodeIsComplete()
    {
        faults.CheckUnique(Economy, "Avatars/ItemName", rows.Avatars.Select(row => row.ItemName));
        foreach (var row in rows.Avatars)
        {
            // The part before the first underscore chooses the folders: frame_free needs a top and
            // a bottom picture. An unknown kind such as hat_1 gets a made-up folder, so that
            // CheckSprite reports it.
            string[] pictures = row.ItemName.Split('_')[0] switch
            {
                "avatar" => ["Face/"],
                "frame" => ["Frame/Top/", "Frame/Bottom/"],
                "badge" => ["Badge/"],
                _ => ["of no kind/"],
            };
            foreach (var picture in pictures)
                CheckSprite($"Sprites/Avatar/{picture}{row.ItemName}", Economy, "Avatars", "ItemName");
        }
        foreach (var free in (string[])["avatar_free_1", "frame_free", "badge_free"])
            faults.Check(rows.Avatars.Exists(row => row.ItemName == free && row.TierForUnlock == 0), Economy, "Avatars", free, "must be there for everybody");
        foreach (var rival in content["rivals"])
            CheckSprite($"Sprites/Avatar/Face/{rival["Avatar"]!["Face"]}", "rivals", rival["Id"]!, "Avatar");

        var tiers = content["tiers"]["TierConfig"]!["dictionary"]!;
        faults.Check(tiers["UNKNOWN"] is { } unknown && !(bool)unknown["Visible"]!, "tiers", "UNKNOWN", "Visible", "must be there and not visible");
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            CheckText("TeamNames/" + tier, "tiers", tier.ToString(), "Name");
            // A tier missing from the document leads to null marks, no kinds and not visible, so
            // it is reported instead of throwing.
            var marks = tiers[tier.ToString()]?["Marks"];
            var kinds = marks?.Select(mark => (string?)mark["LevelType"]).ToList() ?? [];
            faults.Check((bool?)tiers[tier.ToString()]?["Visible"] ?? false, "tiers", tier, "Visible", "the tier is not on the map");
            faults.Check(kinds.Contains("Career") && (tier != CarTierEnum.TIER_1 || kinds.Contains("Ladder")), "tiers", tier, "Marks", "lacks the career, or the first ladder");
            faults.Check(kinds.TrueForAll(kind => kind is "Career" or "Ladder" or "Series" or "Tournament"), "tiers", tier, "Marks", "the map has no such kind of mark");
            foreach (var mark in marks ?? new JArray())
                CheckSprite((string)mark["PrimaryImageDirectLink"]!, "tiers", tier.ToString(), $"Marks/{mark["LevelType"]}");
        }

        var letters = (JObject)content["letters"];
        foreach (var (name, letter) in letters)
        {
            CheckText("Mail/" + letter!["Title"], "letters", name, "Title");
            CheckText("Mail/" + letter["Text"], "letters", name, "Text");
            // A letter that the mailbox cannot show hides all that came after it.
            faults.Check((string?)letter["Type"] is "Info" or "Update", "letters", name, "Type", "must be Info or Update");
            // An empty address passes; a missing one becomes null, which TryCreate refuses.
            faults.Check((string?)letter["PicUrl"] is "" || Uri.TryCreate((string?)letter["PicUrl"], UriKind.Absolute, out _), "letters", name, "PicUrl", "is no full address");
        }
        foreach (var code in content["codes"])
            faults.Check(Code().IsMatch((string)code["Code"]!) && letters.ContainsKey((string)code["Letter"]!), "codes", code["Code"]!, "Code", "wants 9 or 10 of A to Z and 0 to 9, and a known letter");

        var words = content["badwords"].Select(word => (string)word!).ToArray();
        faults.CheckUnique("badwords", "word", words);
        // Lines are counted from 1 in the message. A line feed at the end of the text would make
        // an empty last word, which the pattern refuses.
        foreach (var (line, word) in words.Index())
            faults.Check(Word().IsMatch(word), "badwords", $"line {line + 1}", "word", $"\"{word}\" is empty or has capitals or signs that the check does not take");
    }

    public void DecalsAreFoundByTheirNamesAlone()
    {
        const string folder = "Textures/Decals/";
        var decals = ((JObject)content["sprites"]).Properties().Where(sprite => sprite.Name.StartsWith(folder, StringComparison.Ordinal)).ToList();
        faults.Check(decals.Count > 0, "sprites", folder, "all", "there is no decal");
        // Only the last part of the name counts, so two folders cannot both hold a bat.
        faults.CheckUnique("sprites", "decal", decals.Select(decal => decal.Name.Split('/')[^1]));
        foreach (var decal in decals)
        {
            // For Textures/Decals/Animals/bat part 2 is Animals, which gives the term
            // Customization/DecalCategory/Animals.
            CheckText("Customization/DecalCategory/" + decal.Name.Split('/')[2], "sprites", decal.Name, "folder");
            // Skips x and y, leaving width and height; 512 passes and 600 does not.
            faults.Check(decal.Value["rect"]!.Skip(2).All(side => (int)side <= 512), "sprites", decal.Name, "rect", "is larger than 512 pixels");
        }
    }

    [GeneratedRegex("^[A-Z0-9]{9,10}$")]
    private static partial Regex Code();

    /// <summary>
    /// The lookahead wants at least one sign that is not white space. After it, capital letters of
    /// any script, backslash, ], ^ and carriage return are refused, while spaces between words are
    /// allowed.
    /// </summary>
    [GeneratedRegex(@"^(?=.*\S)[^\\\]^\r\p{Lu}]+$")]
    private static partial Regex Word();
}
