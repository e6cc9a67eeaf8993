/*
 * Declares the delivery steps; leaving either claim step sets HasClaimFailed, which makes
 * ClaimCondition false, so that what still waits does not ask for a claim again at once.
 */
namespace Drayline.Core.States;

/// <summary>The seller offers to hurry a delivery.</summary>
public sealed class SpecialDeliveryState() : ComingStepState("SpecialDeliveryState");

public sealed class ClaimArrivedTrucksState() : ComingStepState("ClaimArrivedTrucksState", isPreviousState: true)
{
    protected override void _Leave()
    {
        DraylineBlackboard.HasClaimFailed = true;
        base._Leave();
    }
}

public sealed class ClaimArrivedUpgradesState() : ComingStepState("ClaimArrivedUpgradesState", isPreviousState: true)
{
    protected override void _Leave()
    {
        DraylineBlackboard.HasClaimFailed = true;
        base._Leave();
    }
}
