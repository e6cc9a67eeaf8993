/*
 * Chooses races, drives them and keeps the trucks good enough for them. LiveADay calls Shop and
 * then Race in turn; Race picks a race and a truck, opens the map, goes to the line, and Drive
 * records the result. The defeats it records feed IsFeasible, which steers both ChooseRace and
 * Shop, so losing leads to other races or to new parts. Helpers drag the map, scroll lists and
 * mark trucks, since a button has to be within reach before it can be pressed.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.Fixtures;

// Races, and the trucks for them.
partial class LifePlayer
{
    /// <summary>For what only gold can buy.</summary>
    const int GoldToKeep = 100;

    /// <summary>
    /// Defeats in a row for each race. Two make it infeasible; a win, a bought part or a new
    /// morning resets the count.
    /// </summary>
    readonly Dictionary<LevelModel, int> defeats = [];
    /// <summary>
    /// The value of Days at the last free pack. It starts at 0 and the first day is 1, so a pack
    /// can be had at once.
    /// </summary>
    int lastPack;

    public int Races { get; private set; }

    public int Wins { get; private set; }

    public bool HasWonAll => Me.Tiers[^1].IsCompleted.CurrentValue;

    static ProgressTierModel Tier => Me.MaxUnlockedTierModel.CurrentValue!;

    /// <summary>
    /// A truck on its way is in a garage already but cannot race, so it is left out.
    /// </summary>
    static IEnumerable<CarModel> Trucks => Me.Garages.SelectMany(static garage => garage.Cars)
        .Where(static truck => !Managers.Deliveries.TruckDeliveries.ContainsKey(truck));

    /// <summary>The race that leads on and looks feasible, else the one that pays best.</summary>
    LevelModel ChooseRace()
    {
        // For the first tier the index is -1, which gives null and, below, an empty list.
        var before = Me.Tiers.ElementAtOrDefault(Me.Tiers.IndexOf(Tier) - 1);
        foreach (var levels in new[] { Tier.CareerLevels, Tier.LadderLevels, before?.LadderLevels ?? [] })
            if (levels.Find(static race => !race.IsCompleted.Value) is { } next && IsFeasible(next))
                return next;
        var open = Me.Tiers.Where(static tier => !tier.IsLocked.CurrentValue).SelectMany(static tier => tier.SeriesLevels)
            .Where(static race => !race.IsStoryLocked.CurrentValue && BestTruck(race) is not null).ToArray();
        // MaxBy gives null when no race is feasible, and then the easiest is taken. With no open
        // race the result is null in spite of the signature; LiveADay tests for that and sleeps.
        return open.Where(IsFeasible).MaxBy(static race => race.RaceConfigServerData!.Reward[ResourceTypeEnum.Silver])
            ?? open.MinBy(static race => DifficultyOf(race))!;
    }

    /// <summary>A truck that cannot get any better must do.</summary>
    bool IsFeasible(LevelModel race) => defeats.GetValueOrDefault(race) < 2 && (DifficultyOf(race) <= Difficulty.Challenging
        || BestTruck(race)?.Components.Values.All(static component => component.IsMaxLevel.CurrentValue) == true);

    /// <summary>
    /// Without a truck a race counts as extreme, so IsFeasible turns it down.
    /// </summary>
    static Difficulty DifficultyOf(LevelModel race) => BestTruck(race) is { } truck ? DifficultyOf(race, truck) : Difficulty.Extreme;

    static Difficulty DifficultyOf(LevelModel race, CarModel truck) => DifficultyHelper.Calculate(
        ConfigManager.Config, truck.CurrentPPIndex.Value, race.GetCompetitorPoints(), race.RaceConfigServerData!.Tier);

    /// <summary>
    /// Null when no truck may enter. Series races have their own rule for tiers; the others need a
    /// truck of exactly their tier.
    /// </summary>
    static CarModel? BestTruck(LevelModel race)
    {
        var tier = race.RaceConfigServerData!.Tier;
        return Trucks.Where(truck => race.LevelType == LevelTypeEnum.Series ? CareerRules.MayDriveSeries(truck.Tier, tier) : truck.Tier == tier)
            .MaxBy(static truck => truck.CurrentPPIndex.Value);
    }

    void Race()
    {
        BeginRace();
        Drive();
        ComeHome();
    }

    /// <summary>
    /// The truck is taken first because the garage opens from the home screen, which OpenMap
    /// leaves. Each race from ChooseRace has a truck: one without is not feasible and is filtered
    /// out of the open ones. The caller makes sure that there is a race.
    /// </summary>
    void BeginRace()
    {
        var race = ChooseRace();
        TakeTruck(BestTruck(race)!);
        OpenMap();
        OpenRace(race);
        GoToTheLine();
    }

    void OpenMap()
    {
        Go("the map", () => player.State.Contains("Selection"), key: null, "_buttonRace");
        player.Wait(1);
    }

    void OpenRace(LevelModel race)
    {
        // Gives a name such as "Start TIER_1 Series Race Button".
        var mark = $"Start {race.RaceConfigServerData!.Tier} {race.LevelType} Race Button";
        Pull(mark);
        Press(mark);
    }

    void GoToTheLine()
    {
        Go("the line", () => player.State.StartsWith("MainRace"), key: null, "buttonStartRace", "_buttonRaceAnyway");
    }

    void Drive()
    {
        player.DrivesWell = true;
        Go("the result", () => player.State.Contains("Aftermath") && player.Find("_garageButton") is not null, key: null);
        player.DrivesWell = false;
        // Read before the button to the garage is pressed, while the race scene is still there.
        var (race, hasWon) = (Me.SelectedLevelModel.Value!, RaceSceneController.Instance!.IsLocalPlayerWinner);
        Races++;
        Wins += hasWon ? 1 : 0;
        defeats[race] = hasWon ? 0 : defeats.GetValueOrDefault(race) + 1;
        Press("_garageButton");
    }

    /// <summary>Drags the map until the mark can be pressed.</summary>
    void Pull(string mark)
    {
        // Gives up after 31 tries, about 19 seconds of waiting.
        for (var pulls = 0; player.Find(mark) is null; pulls++, player.Wait(0.6))
        {
            if (pulls > 30)
                player.Fail($"The map has no {mark}");
            // Places are fractions of the screen. A mark at X 1.2 asks for 0.5 - 1.2 = -0.7, which
            // is cut to -0.4 so that the drag stays on the screen; later rounds do the rest. A
            // mark that no canvas has causes no drag, only waiting.
            if (ScreenOf(mark) is { } place)
                player.Pull(Math.Clamp(0.5f - place.X, -0.4f, 0.4f), Math.Clamp(0.5f - place.Y, -0.4f, 0.4f));
        }
    }

    /// <summary>Turns the wheel over a list until the cell can be pressed.</summary>
    void Bring(string cell)
    {
        for (var turns = 0; player.Find(cell) is null; turns++, player.Wait(0.6))
        {
            if (turns > 30)
                player.Fail($"There is no {cell}");
            // The pointer keeps the height of the cell, to be over its list, while X is kept
            // between 0.3 and 0.7. For a cell at (1.4, 0.6) the wheel turns by -1 at (0.7, 0.6).
            if (ScreenOf(cell) is { } place)
                player.Game.Scroll(Vector2.Clamp(place, new(0.3f), new(0.7f)) with { Y = place.Y } * Platform.Device.ScreenSize, place.X > 0.5f ? -1 : 1);
        }
    }

    /// <summary>Also beyond the edge.</summary>
    static Vector2? ScreenOf(string name) => Platform.Ui.Canvases.ToArray().SelectMany(static canvas => canvas.Object.GetAllBelow<Control>())
        .FirstOrDefault(control => control.Object.Name == name)?.Transform.Position.AsVector2() / Platform.Device.ScreenSize;

    // ---- trucks

    /// <summary>Opens the garage and marks the truck.</summary>
    void TakeTruck(CarModel truck)
    {
        // Returns without pressing anything, so the caller stays on its screen.
        if (Me.SelectedCarModel.CurrentValue == truck)
            return;
        Mark(truck);
        Press("_buttonTakeTruck");
        ComeHome();
    }

    /// <summary>
    /// Leaves the collection open with the truck selected, because the buttons to take or sell it
    /// are there.
    /// </summary>
    void Mark(CarModel truck)
    {
        Press("_buttonGarageCollection");
        for (var pages = 0; !IsMarked(); pages++, player.Wait(0.6))
        {
            if (pages > 20)
                player.Fail($"{truck.CarName} is not in the garage");
            // Goes forward page by page and, after the last, back to the first, so a truck before
            // the opening page is found too.
            if (player.Reachable().Find(control => control.Object.GetAbove<UIGarageTruckCard>()?.TUID == truck.TruckServerData!.TUID) is { } card)
                player.Press(card);
            else if (!TryPress("_buttonNextGarage"))
                for (; TryPress("_buttonPrevGarage"); player.Wait(0.6)) { }
        }

        bool IsMarked() => Managers.Windows.GetWindow<UI.Windows.GarageCollectionWindow>().Object.GetAllBelow<UIGarageTruckCard>()
            .Exists(card => card.TUID == truck.TruckServerData!.TUID && card.IsSelected);
    }

    /// <summary>Buys a truck for a new tier, or makes the best one faster when the next race is too hard.</summary>
    void Shop()
    {
        if (!Trucks.Any(static truck => truck.Tier == Tier.Tier))
        {
            // A truck already on its way is waited for, so that a second one is not bought. Too
            // little cash leads to the free pack, and a later round tries again.
            if (!Managers.Deliveries.TruckDeliveries.Any() && !BuyTruck(Tier.Tier))
                TakePack();
            return;
        }
        var next = Tier.CareerLevels.Find(static race => !race.IsCompleted.Value);
        if (next is null || IsFeasible(next) || BestTruck(next) is not { } truck)
            return;
        // Nothing can be bought for cash now, so there is no point in opening the upgrades.
        if (CheapestLevel(truck) is null)
        {
            TakePack();
            return;
        }
        TakeTruck(truck);
        Press("_buttonUpgrades");
        while (CheapestLevel(truck) is { } component && !IsFeasible(next))
        {
            Press($"_types/{component.ComponentType}", $"_stages/{component.ComponentType}/_buttonBuyForCash");
            Hurry();
            // Forgets the defeats, since the truck is better now. Otherwise two of them would keep
            // the race infeasible and the loop would go on buying.
            defeats.Remove(next);
        }
        ComeHome();
    }

    /// <summary>One a day is free for whoever is stuck.</summary>
    void TakePack()
    {
        if (lastPack == Days)
            return;
        lastPack = Days;
        Errand("_buttonCash", "tabCash", "LoadOfCash/_button", "_buttonTake");
    }

    /// <summary>
    /// Skips parts with a delivery under way; null when no level can be bought for cash.
    /// </summary>
    static CarComponentModel? CheapestLevel(CarModel truck) => truck.Components.Values
        .Where(static component => component.CanUpgradeForSilver.CurrentValue && component.Delivery.CurrentValue is null)
        .MinBy(static component => component.Silver);

    /// <summary>Gold brings an order at once.</summary>
    void Hurry()
    {
        player.Wait(1);
        // The first name that is shown wins, so the order decides: 101 gold delivers, 100 cancels.
        // The other names are there in case the preferred button is not.
        if (Shows("SpecialDeliveryWindow"))
            Go("the delivery's end", () => !Shows("SpecialDeliveryWindow"), key: null, Me.Gold.Value > GoldToKeep ? "_deliver" : "_cancel", "_cancel", "_deliver");
        player.Wait(1);
    }

    /// <summary>
    /// Looks into the garages and not at Trucks, so a model that is still on its way counts as
    /// owned.
    /// </summary>
    static TruckStoreConfigServerData? CheapestOffer(CarTierEnum tier) => ConfigManager.StoreTrucks
        .Where(offer => offer.CanBuyForSilver && ConfigManager.AdditionalConfig.FindTruck(offer.ConfigKey)!.Tier == tier
            && !Me.Garages.Any(garage => garage.Cars.Any(truck => truck.PrefabName == offer.PrefabName)))
        .MinBy(static offer => offer.Silver);

    /// <returns>False when there is not enough cash.</returns>
    bool BuyTruck(CarTierEnum tier)
    {
        // Decides before anything is pressed, so after false the caller is still where it was.
        if (CheapestOffer(tier) is not { } cheapest || cheapest.Silver > Me.Silver.Value)
            return false;
        Press("_buttonTrucksStore");
        player.Wait(2);
        // Needed only for a tier other than the current one. The toggles are sorted from left to
        // right, and the tier's number less one is the index.
        if (tier != Tier.Tier)
            player.Press(player.Reachable().Where(static control => control.Object.Id == "_toggle")
                .OrderBy(static toggle => toggle.Transform.Position.X).ElementAt((int)tier - 1));
        var name = ConfigManager.AdditionalConfig.TrucksNameMap[cheapest.PrefabName];
        Bring(name);
        Press(name, "_buttonBuyForCash", "CharacterQuestionWindow/_buttonConfirm");
        Hurry();
        ComeHome();
        return true;
    }
}
