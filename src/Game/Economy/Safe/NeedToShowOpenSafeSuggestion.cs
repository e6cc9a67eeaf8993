using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class NeedToShowOpenSafeSuggestion : ConditionTask
{
    protected override bool OnCheck() => Managers.Tutorial.IsFinished.CurrentValue
        && Managers.Player.SafeModel is { IsActive.CurrentValue: true, CanBuy.CurrentValue: true, ShownCanBuyNotification.Value: false };
}
