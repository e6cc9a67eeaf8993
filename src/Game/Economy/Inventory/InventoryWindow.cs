/*
 * Lists the brands of the trucks in the store and, for the chosen one, the parts in three rows by
 * rarity. OnActivate builds the brand buttons and picks the first brand to show; ShowBrand fills
 * the rows and is also what the buttons call. Drawing a card takes its part off NewItems, and the
 * binding to that list's count then refreshes the numbers on the buttons.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The parts on the player's shelf, maker by maker. Looking at them ends their being new.</summary>
public sealed class InventoryWindow : Window
{
    RectTransform _brands = null!, _uncommonRow = null!, _rareRow = null!, _epicRow = null!;
    UIButton _buttonChests = null!;
    UIBrandButton[] _buttons = [];

    /// <summary>In lower case; none until the window was open once.</summary>
    string? _selectedBrand;

    public override string LocalizedName => "Windows/Shop/Parts";

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonChests, MenuEventHelper.ShowShopChestTab);
        // Trucks without a configured brand drop out at OfType, and Distinct leaves one button for
        // each brand.
        var brands = ConfigManager.StoreTrucks
            .Select(static row => ConfigManager.Config.Cars.GetValueOrDefault(row.ConfigKey)?.Brand?.ToLowerInvariant())
            .OfType<string>().Distinct().ToList();
        _buttons = CollectionInstantiator.Update<UIBrandButton, string>(_brands, brands, (button, brand) => button.Show(brand, ShowBrand));
        Bind(PlayerPreferencesSingleton.Instance.NewItems.ObserveCount, _ => CountNewParts());

        // The brand chosen last goes before that of the selected truck. If the store does not have
        // the wanted brand, the first one in the store is taken.
        var wanted = _selectedBrand ?? Managers.Player.SelectedCarModel.CurrentValue?.Brand?.ToLowerInvariant();
        ShowBrand(brands.Find(brand => brand == wanted) ?? brands.FirstOrDefault() ?? "");
    }

    void ShowBrand(string brand)
    {
        _selectedBrand = brand;
        Array.Find(_buttons, button => button.Brand == brand)?.Light();
        var parts = PartsOf(brand).ToList();
        // Find gives null for a kind the player lacks, and its card is drawn pale instead of being
        // left out. The configuration row is there for each part in the list, because PartsOf lets
        // through only parts whose configured brand matches.
        foreach (var (row, rarity) in new[] { (_uncommonRow, CarItemRarityEnum.Uncommon), (_rareRow, CarItemRarityEnum.Rare), (_epicRow, CarItemRarityEnum.Epic) })
            CollectionInstantiator.Update<UIInventoryImportPart, CarComponentTypeEnum>(row, CarUpgrades.ValidUpgrades.Order(), (card, component) =>
                card.Setup(parts.Find(part => part.ItemConfigServerData!.Component == component && part.ItemConfigServerData.Rarity == rarity), component, rarity));
    }

    void CountNewParts()
    {
        foreach (var button in _buttons)
            button.NewParts = PartsOf(button.Brand).Sum(static part => part.AmountOfNew);
    }

    /// <summary>A part that the configuration does not know has no maker.</summary>
    static IEnumerable<InventoryItemModel> PartsOf(string brand) => Managers.Player.InventoryItemModels
        .Where(part => string.Equals(part.ItemConfigServerData?.Brand, brand, StringComparison.OrdinalIgnoreCase));
}
