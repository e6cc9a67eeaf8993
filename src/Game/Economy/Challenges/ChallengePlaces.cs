using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.UI;

/// <summary>Where each challenge can be done.</summary>
static class ChallengePlaces
{
    static CarModel? Truck => Managers.Player.SelectedCarModel.CurrentValue;

    /// <returns>None for a challenge that is done by being there.</returns>
    public static Action? WayTo(DailyQuestType type) => type switch
    {
        DailyQuestType.WinCount => ToSeries,
        DailyQuestType.PerfectStartCount or DailyQuestType.PerfectShiftCount => MenuEventHelper.RaceSelection,
        DailyQuestType.SilverSpend => ToUpgrades,
        DailyQuestType.PartsChestCount => MenuEventHelper.ShowShopChestTab,
        DailyQuestType.RepaintCount => ToPaints,
        _ => null,
    };

    /// <summary>The map may show a tier for which the player has no truck yet.</summary>
    static void ToSeries()
    {
        var tier = Managers.Player.Tiers.Find(static tier => !tier.IsLocked.Value && tier.Tier == Truck?.CarInfo?.baseCarTier);
        MenuEventHelper.GoToSelectionRaceWindow(tier?.Tier ?? CarTierEnum.UNKNOWN, LevelTypeEnum.Series);
    }

    /// <summary>A truck at its last levels takes no more money; a new one does.</summary>
    static void ToUpgrades()
    {
        if (Truck?.Components.Values.All(static component => component.IsMaxLevel.CurrentValue) == false)
            MenuEventHelper.ShowUpgrades();
        else
            MainEventsHelper.ToStore();
    }

    /// <summary>Some trucks keep their paint; then another one is taken.</summary>
    static void ToPaints()
    {
        if (IsPaintable(Truck) || Managers.Player.Trucks.FirstOrDefault(IsPaintable) is not { } other)
        {
            MenuEventHelper.ShowPaints();
            return;
        }
        Core.States.HomeMenuState.AfterEnter = MenuEventHelper.ShowPaints;
        MainEventsHelper.SelectTruck(other.TruckServerData!.TUID, showHomeMenu: true, goToMainMenu: false, applyToProfile: true);
    }

    static bool IsPaintable(CarModel? truck) => truck is { TruckServerData: { } record } && record.IsHere()
        && ConfigManager.AdditionalConfig.TrucksDataMap.GetValueOrDefault(truck.PrefabName + truck.ConfigKey) is { isPaintable: true };
}
