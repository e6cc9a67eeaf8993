/*
 * Draws one component of one rarity with its name, the player's count and a badge for new ones.
 * Setup keeps the part in _part, and the click handler, added once in OnWake, reads it at the time
 * of the click, so a card can be set up again for another brand. A click opens the upgrades if the
 * part's brand is that of the selected truck, else it shows a hint naming the brand.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The card of one kind of part; pale while the player has none. A click leads to where it is fitted.</summary>
public sealed class UIInventoryImportPart : Component
{
    const float MissingAlpha = 0.2f;

    UICollectibleItem _item = null!;
    CanvasGroup _itemGroup = null!;
    Slot _frame = null!;
    Text _name = null!, _counterText = null!;
    Image _counterBlock = null!;
    Badge _notification = null!;
    UIButton _button = null!;
    InventoryItemModel? _part;

    public void Setup(InventoryItemModel? part, CarComponentTypeEnum componentType, CarItemRarityEnum rarity)
    {
        _part = part;
        var count = part?.Count ?? 0;
        var colour = Colour.Parse(rarity.ToString().ToLowerInvariant());
        Object.Name = $"{rarity} {componentType}";
        _item.SetData(visibility: true, componentType, rarity, brand: null, notification: false);
        _itemGroup.Alpha = count > 0 ? 1 : MissingAlpha;
        _frame.Colour = _counterBlock.Colour = colour;
        _name.Term = componentType.ToTranslationTerm();
        _name.Colour = Colour.Parse(count > 0 ? "chrome100" : "steel400");
        _counterBlock.Object.ActiveSelf = count > 0;
        _counterText.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        // Taken before the loop below marks the part as seen, so the badge tells what was new when
        // the card was drawn.
        _notification.Count = part?.AmountOfNew ?? 0;
        _button.Interactable = count > 0;

        // Without a part, or with one the configuration does not know, there is no id to strike
        // off.
        if (part?.ItemConfigServerData is not { ItemId: var id })
            return;
        var unseen = PlayerPreferencesSingleton.Instance.NewItems;
        // The same id may stand in the list more than once, so entries are removed until none is
        // left.
        while (unseen.Contains(id))
            unseen.Remove(id);
    }

    protected override void OnWake() => _button.OnClick.AddListener(_ =>
    {
        if (_part?.ItemConfigServerData is not { } row)
            return;
        if (string.Equals(row.Brand, Managers.Player.SelectedCarModel.CurrentValue?.Brand, StringComparison.OrdinalIgnoreCase))
            MenuEventHelper.ShowUpgrades(row.Component);
        else
            Managers.Windows.GetWindow<HintWindow>().ShowHintAbove(Translation.Text("Windows/Inventory/OtherMaker", row.Brand), Transform);
    });
}
