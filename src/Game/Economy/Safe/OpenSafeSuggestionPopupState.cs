namespace Drayline.Core.States;

public sealed class OpenSafeSuggestionPopupState() : ComingPopupState("OpenSafeSuggestionPopupState");
