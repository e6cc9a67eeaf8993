namespace Drayline.Core.States;

public sealed class ImportantMessagePopupCondition : ComingCondition;
