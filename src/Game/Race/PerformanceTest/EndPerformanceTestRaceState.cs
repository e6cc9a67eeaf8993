/*
 * Switches to the finish camera without motion blur, then waits in its updates until the clock
 * reaches _endsAt.
 */
namespace Drayline.Core.States;

public sealed class EndPerformanceTestRaceState() : AbstractPerformanceTestRaceState("EndRace", RaceStatusEnum.EndRace)
{
    /// <summary>Seconds in which the trucks roll out.</summary>
    const float Duration = 3;

    float _endsAt;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Set anew on each entry, since the same state object serves every round of the graph.
        _endsAt = Platform.Clock.Time + Duration;
        RaceSceneController.Instance?.MotionBlurIntensity = 0;
        GameCameraManager.SetCameraType(GameCameraType.Finish);
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        if (Platform.Clock.Time >= _endsAt)
            Finish();
    }
}
