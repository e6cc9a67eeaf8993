/*
 * Lets the roulette model decide whether its pop-up is due.
 */
namespace Drayline.Core.States;

public sealed class RoulettePopupCondition : GreetingCondition
{
    protected override bool IsDue => Managers.Player.Roulette.NeedToShowPopUp;
}
