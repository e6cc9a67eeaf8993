/*
 * Due while there is an available banner that has not ended; null fails the pattern.
 */
namespace Drayline.Core.States;

public sealed class OfferPopupCondition : GreetingCondition
{
    protected override bool IsDue => Managers.Player.OffersModel.AvailableBanner.CurrentValue is { IsEnded: false };
}
