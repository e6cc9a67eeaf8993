namespace Drayline.Core.States;

/// <summary>The screen where the selected truck gets faster.</summary>
public sealed class UpgradesMenuState() : AbstractGarageState("Upgrades Menu");

public sealed class PrepareUpgradesWindowState() : DraylineState("PrepareUpgradesWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Finish();
    }
}

public sealed class UpgradesWindowState() : ComingState("UpgradesWindowState");
public sealed class PartSetupWindowState() : ComingStepState("PartSetupWindowState");
public sealed class AfterPartSetupState() : ComingStepState("AfterPartSetupState");
