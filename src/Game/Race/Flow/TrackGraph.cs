using System.Numerics;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Physics.Triggers;
using Velmora.Engine.States;
using Velmora.Helpers;

namespace Drayline.Core;

/// <summary>What a track does by itself while a race goes by: its crowd, its board at the line, the light at night, the show at the finish.</summary>
public static class TrackGraph
{
    /// <summary>Variables that the race writes.</summary>
    public const string RaceStatus = "RaceStatus", TrackDistance = "TrackDistance", QualityLevel = "QualityLevel";

    // Below this level the crowd stands still, and the board rests with it.
    const int LeastQualityOfBoards = 1;

    /// <param name="finishZone">On the player's lane; the graph moves it to where the show shall begin.</param>
    public static StateMachine Create(RaceTrack track, StateMachineOwner owner, CarPathTrigger finishZone)
    {
        bool HasReached(RaceStatusEnum status) => owner.Get<RaceStatusEnum>(RaceStatus) is var now && now >= status && now != RaceStatusEnum.Pause;

        var preview = new Step("Preview", () =>
        {
            track.Cheer = 0.25f;
            finishZone.Transform.Position = RaceSceneController.Instance!.GetFinishLineWorldPosition()
                - Vector3.UnitX * FinishShowLead(owner.Get<RaceDistanceTypeEnum>(TrackDistance));
        });
        // The menu's music has faded by now, and nothing is left to collect during the race.
        var atTheLine = new Step("At the line", track.GiveMemoryBack);
        var countDown = new Step("Countdown", () =>
        {
            track.Cheer = 0.6f;
            if (owner.Get<int>(QualityLevel) >= LeastQualityOfBoards)
                track._countDownBoard?.StartCountDownTimer(RaceMessagesHelper.CurrentCountDown.CurrentValue);
        });
        var racing = new Step("Racing", () => (track.Cheer, track.HasCameraLight) = (0.6f, true));
        var homeStraight = new Step("Home straight", () =>
        {
            track.Cheer = 0.8f;
            track._finishShow?.ActiveSelf = true;
        });
        var finished = new Step("Finished", () => (track.Cheer, track.HasCameraLight) = (1, false));

        var graph = new StateMachine("Track") { StartState = preview };
        graph.From(preview).If(() => HasReached(RaceStatusEnum.PreCountDown)).To(atTheLine);
        graph.From(preview, atTheLine).On<Condition<RaceCountDownGameEvent>>().To(countDown);
        graph.From(atTheLine, countDown).If(() => HasReached(RaceStatusEnum.InRace)).To(racing);
        graph.From(racing).On(() => new CheckCarPathTrigger(finishZone)).To(homeStraight);
        graph.From(racing, homeStraight).If(() => HasReached(RaceStatusEnum.EndRace)).To(finished);
        return graph;
    }

    /// <summary>Metres before the finish: about three seconds, at the speed that trucks have there.</summary>
    static float FinishShowLead(RaceDistanceTypeEnum distance) => distance switch
    {
        RaceDistanceTypeEnum.EighthMile => 90,
        RaceDistanceTypeEnum.QuarterMile => 120,
        RaceDistanceTypeEnum.HalfMile => 170,
        _ => 220,
    };

    sealed class Step(string name, Action enter) : State(name)
    {
        protected override void OnEnter() => enter();
    }
}
