/*
 * Leaves the decision whether the pop-up is due to the sale model.
 */
namespace Drayline.Core.States;

public sealed class SalePopupCondition : GreetingCondition
{
    protected override bool IsDue => Managers.Player.SaleModel.NeedToShowPopUp;
}
