namespace Drayline.Core.States;

/// <summary>A new truck drives in.</summary>
public sealed class NewCarPreviewState() : AbstractGarageState("New Car Preview State");

public sealed class NewCarPreviewStartState() : ComingStepState("New Car Preview Start State");

public sealed class NewCarPreviewFinishState() : ComingStepState("New Car Preview Finish State");
