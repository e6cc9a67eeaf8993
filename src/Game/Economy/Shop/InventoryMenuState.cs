/*
 * A state with nothing but a name; ComingState does the rest.
 */
namespace Drayline.Core.States;

public sealed class InventoryMenuState() : ComingState("Inventory Menu");
