using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class OfferPopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.OffersModel.AvailableBanner.CurrentValue is { IsEnded: false };
}
