namespace Drayline.Core.States;

public sealed class ImportantMessagePopupState() : ComingPopupState("ImportantMessagePopupState");
