namespace Drayline.Core.States;

public sealed class OfferPopupCondition : ComingCondition;
