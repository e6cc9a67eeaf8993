using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>The three kinds of parts that a component can carry.</summary>
public sealed class UIImportSlots : Component
{
    UIImportSlot _uncommon = null!, _rare = null!, _epic = null!;

    public bool Interactable
    {
        set
        {
            foreach (var slot in Slots)
                slot.Button.Interactable = value;
        }
    }

    UIImportSlot[] Slots => [_uncommon, _rare, _epic];

    public void UpdateSlots(IReadOnlyDictionary<CarItemRarityEnum, CarComponentModel.AggregatedSocketData> slots)
    {
        _uncommon.SetAggregatedData(slots[CarItemRarityEnum.Uncommon]);
        _rare.SetAggregatedData(slots[CarItemRarityEnum.Rare]);
        _epic.SetAggregatedData(slots[CarItemRarityEnum.Epic]);
    }

    /// <summary>The first into which a part from the shelf would go now.</summary>
    public UIImportSlot? GetFirstIsInventoryItemAvailableAndCanBeFitted() =>
        Array.Find(Slots, static slot => slot.IsInventoryItemAvailableAndCanBeFitted);
}
