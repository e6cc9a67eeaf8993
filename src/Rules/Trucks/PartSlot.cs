namespace Drayline.Config;

/// <summary>One place for a part, and the level of the component that opens it.</summary>
public sealed record PartSlot(int Level, CarItemRarityEnum Rarity, SlotConfigServerData Row);
