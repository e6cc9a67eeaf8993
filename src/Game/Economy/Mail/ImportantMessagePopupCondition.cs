/*
 * Holds only while important letters wait to be shown and the tutorial is finished.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class ImportantMessagePopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.MailModel.HasImportantLettersToShow && Managers.Tutorial.IsFinished.CurrentValue;
}
