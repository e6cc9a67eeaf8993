using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class RoulettePopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.Roulette.NeedToShowPopUp;
}
