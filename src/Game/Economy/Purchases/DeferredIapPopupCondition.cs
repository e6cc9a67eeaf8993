namespace Drayline.Core.States;

public sealed class DeferredIapPopupCondition : ComingCondition;
