namespace Drayline.Core.States;

public sealed class DeferredIapPopupState() : ComingPopupState("DeferredIapPopupState");
