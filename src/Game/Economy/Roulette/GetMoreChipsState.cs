namespace Drayline.Core.States;

public sealed class GetMoreChipsState() : ComingState("Get More Chips", isPreviousState: true);
