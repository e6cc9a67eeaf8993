/*
 * Sums up the slots of one rarity for a truck component. The component builds it with a fixed set
 * of slots and calls Refresh when its level, its shelf or a fitted part changes. Refresh updates
 * the slots first, counts them in one pass, and then publishes the totals through read-only
 * properties.
 */
using Drayline.Config;

namespace Drayline.MVVM.Models;

public sealed partial class CarComponentModel
{
    /// <summary>All slots of one rarity in a component, summed up for the screens.</summary>
    public sealed class AggregatedSocketData
    {
        readonly CarItemSlotModel[] _slots;
        readonly Value<int> _canBeFittedCount = new(0);
        readonly Value<bool> _isMaxed = new(false);
        readonly Value<int> _fittedCount = new(0);
        readonly Value<int> _maxFittedCount = new(0);
        readonly Value<bool> _isLocked = new(true);
        readonly Value<CarItemSlotModel?> _fittableSlot = new(null);
        readonly Value<CarItemSlotModel?> _defittableSlot = new(null);

        internal AggregatedSocketData(CarComponentTypeEnum componentType, CarItemRarityEnum rarityType, CarItemSlotModel[] slots)
        {
            ComponentType = componentType;
            RarityType = rarityType;
            this._slots = slots;
        }

        public CarComponentTypeEnum ComponentType { get; }

        public CarItemRarityEnum RarityType { get; }

        /// <summary>Parts that could be fitted now: as many as there are free slots and parts on the shelf.</summary>
        public ReadOnlyReactiveProperty<int> CanBeFittedCount => _canBeFittedCount;

        public ReadOnlyReactiveProperty<bool> IsMaxed => _isMaxed;

        public ReadOnlyReactiveProperty<int> FittedCount => _fittedCount;

        /// <summary>Open slots.</summary>
        public ReadOnlyReactiveProperty<int> MaxFittedCount => _maxFittedCount;

        public ReadOnlyReactiveProperty<bool> IsLocked => _isLocked;

        public ReadOnlyReactiveProperty<CarItemSlotModel?> FittableSlot => _fittableSlot;

        public ReadOnlyReactiveProperty<CarItemSlotModel?> DefittableSlot => _defittableSlot;

        public bool IsEmpty => _slots.Length == 0;

        /// <summary>
        /// Example: three slots of levels 1, 2 and 3, bought level 2, nothing fitted, one part on
        /// the shelf. Two slots are open, so it is not locked, and at most one part can be fitted.
        /// </summary>
        internal void Refresh(int boughtLevel, int onShelf)
        {
            int fitted = 0, open = 0, free = 0;
            CarItemSlotModel? firstFree = null, lastFitted = null;
            foreach (var slot in _slots)
            {
                // Must come before the reads below, which use what the slot works out here.
                slot.Refresh(boughtLevel, onShelf > 0);
                if (slot.Level <= boughtLevel)
                    open++;
                if (slot.IsInventoryItemAvailableAndCanBeFitted.Value)
                    free++;
                if (slot.IsFitted.Value)
                {
                    fitted++;
                    lastFitted = slot;
                }
                else
                    firstFree ??= slot;
            }
            // The first slot without a part, even if its level is not bought yet or the shelf is
            // empty.
            _fittableSlot.Value = firstFree;
            _defittableSlot.Value = lastFitted;
            _fittedCount.Value = fitted;
            _maxFittedCount.Value = open;
            _isLocked.Value = open == 0;
            // Measured against all slots, not just the open ones. Without any slots this is true,
            // and IsLocked is true as well.
            _isMaxed.Value = fitted == _slots.Length;
            // Each free slot is judged on its own, so three of them may count on the same two
            // parts; the smaller number holds.
            _canBeFittedCount.Value = Math.Min(free, onShelf);
        }
    }
}
