namespace Drayline.Core.States;

/// <summary>Shows one hint and is done when the player has followed it.</summary>
public abstract class AbstractTutorialState(string name) : DraylineState(name);

/// <summary>Keeps the place of a hint that does not exist yet.</summary>
public abstract class ComingTutorialState(string name) : AbstractTutorialState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Finish();
    }
}

public sealed class HomeMenuTutorialsState() : DraylineState("HomeMenuTutorialsState");

public sealed class RaceSelectionTutorialsState() : DraylineState("RaceSelectionTutorialsState");

public sealed class ShopTutorialsState() : DraylineState("ShopTutorialsState");
public sealed class FreeChestShopTutorialState() : ComingTutorialState("FreeChestShopTutorialState");
public sealed class SocketFitShopTutorialState() : ComingTutorialState("SocketFitShopTutorialState");

public sealed class DailyRewardWindowTutorialState() : ComingTutorialState("DailyRewardWindowTutorialState");

public sealed class SocketFitUpgradesWindowSlotTutorialState() : ComingTutorialState("SocketFitUpgradesWindowSlotTutorialState");
public sealed class SocketFitPartSetupWindowTutorialState() : ComingTutorialState("SocketFitPartSetupWindowTutorialState");
public sealed class SocketFitAfterPartSetupTutorialState() : ComingTutorialState("SocketFitAfterPartSetupTutorialState");
