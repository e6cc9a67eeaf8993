namespace Drayline.Core.States;

public sealed class OfferPopupState() : ComingPopupState("OfferPopupState");
