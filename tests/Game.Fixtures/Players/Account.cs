/*
 * Reduces a player's possessions and progress to five strings, so that two records can be compared
 * with plain equality. Shown builds them from the client's models and the top bar, OnTheServer
 * from the profile after a fresh login. Both must write each entry in the same format, so a change
 * to one needs the same change in the other.
 */
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Common;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Fixtures;

/// <summary>What a player owns and has won, in words that can be compared.</summary>
public sealed record Account(string Money, string Trucks, string Parts, string NextRaces, string Letters)
{
    /// <summary>What the screens show, and what the top bar says of the money when it is there.</summary>
    public static Account Shown()
    {
        var player = Managers.Player;
        // While the bar runs, its label texts are taken as they stand, so an outdated label shows
        // up as a difference.
        var money = Managers.Windows.FindWindow<TopPanel>()?.Object.GetBelow<FinanceBar>() is { IsRunning: true } bar
            ? $"{bar.CashLabelTransform.Object.Get<Text>()!.Text} {bar.GoldLabelTransform.Object.Get<Text>()!.Text}"
            : InWords(player.Silver.Value, player.Gold.Value);
        return new(
            $"{money} {player.Experience.Value}",
            List(player.Garages.SelectMany(static garage => garage.Cars).Select(static truck =>
                $"{truck.TruckServerData!.TUID} {truck.Components.Values.Sum(static part => part.BoughtLevel.Value)}")),
            List(player.InventoryItemModels.Where(static part => part.Count > 0).Select(static part => $"{part.ItemForProfileServerData!.ItemId} {part.Count}")),
            List(player.Tiers.Select(static tier => $"{tier.Tier} {Next(tier.CareerLevels)} {Next(tier.LadderLevels)}")),
            List(player.MailModel.Letters.Select(static letter => letter.UID)));

        // The first race not yet won, or null when none is left, which leaves its place in the
        // entry blank.
        static string? Next(List<LevelModel> races) => races.Find(static race => !race.IsCompleted.Value)?.LevelName;
    }

    /// <summary>Asks the backend for the whole profile.</summary>
    public static Account OnTheServer(SoftwarePlayer player)
    {
        // The login must have ended before the profile is read.
        player.Game.Await(Backend.Login(), atMost: 60);
        var profile = Managers.Profiles.Current!;
        return new(
            $"{InWords(profile.Silver, profile.Gold)} {profile.Exp}",
            List(profile.Trucks.Select(static truck => $"{truck.TUID} {truck.Upgrades.Values.Sum()}")),
            List(profile.Items.Where(static part => part.Count > 0).Select(static part => $"{part.ItemId} {part.Count}")),
            List(profile.Progress.Select(static tier => $"{tier.Tier} {tier.StoryUID} {tier.LadderUID}")),
            List(profile.MailBox.Select(static letter => letter.MBMUID)));
    }

    static string InWords(int cash, int gold) => $"{TextMeshStyles.CashTopPanelStyle(cash)} {TextMeshStyles.GoldTopPanelStyle(gold)}";

    /// <summary>
    /// Sorting makes the order of the sources irrelevant: "b 1" and "a 2" give "a 2, b 1".
    /// Duplicates stay, and no entries give an empty string.
    /// </summary>
    static string List(IEnumerable<string> entries) => string.Join(", ", entries.Order());
}
