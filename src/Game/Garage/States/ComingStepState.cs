namespace Drayline.Core.States;

/// <summary>As <see cref="ComingState"/>, for a step of a flow: the flow goes on.</summary>
public abstract class ComingStepState(string name, bool isPreviousState = false) : ComingState(name, isPreviousState)
{
    protected override void Leave() => Finish();
}
