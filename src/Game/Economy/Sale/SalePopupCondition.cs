using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class SalePopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.SaleModel.NeedToShowPopUp;
}
