using Drayline.Config;

namespace Drayline.MVVM.Models;

public sealed partial class CarComponentModel
{
    /// <summary>All slots of one rarity in a component, summed up for the screens.</summary>
    public sealed class AggregatedSocketData
    {
        readonly CarItemSlotModel[] slots;
        readonly Value<int> canBeFittedCount = new(0);
        readonly Value<bool> isMaxed = new(false);
        readonly Value<int> fittedCount = new(0);
        readonly Value<int> maxFittedCount = new(0);
        readonly Value<bool> isLocked = new(true);
        readonly Value<CarItemSlotModel?> fittableSlot = new(null);
        readonly Value<CarItemSlotModel?> defittableSlot = new(null);

        internal AggregatedSocketData(CarComponentTypeEnum componentType, CarItemRarityEnum rarityType, CarItemSlotModel[] slots)
        {
            ComponentType = componentType;
            RarityType = rarityType;
            this.slots = slots;
        }

        public CarComponentTypeEnum ComponentType { get; }

        public CarItemRarityEnum RarityType { get; }

        /// <summary>Parts that could be fitted now: as many as there are free slots and parts on the shelf.</summary>
        public ReadOnlyReactiveProperty<int> CanBeFittedCount => canBeFittedCount;

        public ReadOnlyReactiveProperty<bool> IsMaxed => isMaxed;

        public ReadOnlyReactiveProperty<int> FittedCount => fittedCount;

        /// <summary>Open slots.</summary>
        public ReadOnlyReactiveProperty<int> MaxFittedCount => maxFittedCount;

        public ReadOnlyReactiveProperty<bool> IsLocked => isLocked;

        public ReadOnlyReactiveProperty<CarItemSlotModel?> FittableSlot => fittableSlot;

        public ReadOnlyReactiveProperty<CarItemSlotModel?> DefittableSlot => defittableSlot;

        public bool IsEmpty => slots.Length == 0;

        internal void Refresh(int boughtLevel, int onShelf)
        {
            int fitted = 0, open = 0, free = 0;
            CarItemSlotModel? firstFree = null, lastFitted = null;
            foreach (var slot in slots)
            {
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
            fittableSlot.Value = firstFree;
            defittableSlot.Value = lastFitted;
            fittedCount.Value = fitted;
            maxFittedCount.Value = open;
            isLocked.Value = open == 0;
            isMaxed.Value = fitted == slots.Length;
            canBeFittedCount.Value = Math.Min(free, onShelf);
        }
    }
}
