namespace Drayline.Core.States;

/// <summary>Keeps the place of a hint that does not exist yet.</summary>
public abstract class ComingTutorialState(string name) : AbstractTutorialState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Finish();
    }
}
