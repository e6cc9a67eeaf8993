namespace Drayline.Core.States;

/// <summary>Shows one hint and is done when the player has followed it.</summary>
public abstract class AbstractTutorialState(string name) : DraylineState(name)
{
    /// <summary>A lesson that fails is logged, and holds nobody up.</summary>
    protected void FinishAfter(Task lesson) => Teach(lesson).RunLogged();

    async Task Teach(Task lesson)
    {
        try
        {
            await lesson;
        }
        finally
        {
            Finish();
        }
    }
}

public sealed class HomeMenuTutorialsState() : DraylineState("HomeMenuTutorialsState");

public sealed class RaceSelectionTutorialsState() : AbstractRaceSelectionState("RaceSelectionTutorialsState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // The lesson begins in this frame, before a click can reach the map.
        _OnUpdateInternal();
    }
}

public sealed class ShopTutorialsState() : DraylineState("ShopTutorialsState");
