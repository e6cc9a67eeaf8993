/*
 * Holds the race graph at the line until the task of the GDPR screen has ended, then finishes.
 */
namespace Drayline.Core.States;

public sealed class PreCountDownGDPRState() : DraylineState("PreCountDownGDPRState")
{
    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        await RaceLinks.Tutorial.ShowGDPR().SuppressThrow();
        Finish();
    }
}
