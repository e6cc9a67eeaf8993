namespace Drayline.Core.States;

public sealed class NeedToShowOpenSafeSuggestion : ComingCondition;
