namespace Drayline.Core.States;

public sealed class ShopWindowState() : DraylineState("ShopWindowState");
