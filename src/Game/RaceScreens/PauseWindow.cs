using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Resume, run the race again, or give it up.</summary>
public sealed class PauseWindow : Window
{
    UIButton _resumeButton = null!, _restartButton = null!, _quitButton = null!;
    Text _standing = null!;

    protected override void OnActivate()
    {
        base.OnActivate();
        var level = Managers.Player?.SelectedLevelModel.Value;
        var isRegular = level?.LevelType is not (LevelTypeEnum.DailyBattle or LevelTypeEnum.Tournament);
        var isTutorialFinished = RaceLinks.Tutorial.IsFinished;
        _restartButton.Object.ActiveSelf = isRegular && (isTutorialFinished || Debug.IsDebugMode);
        _quitButton.Object.ActiveSelf = isRegular && isTutorialFinished;
        _standing.Text = RacerStatistics.Format(RaceSceneController.Instance?.Timer.TimeMs ?? 0);

        _resumeButton.OnClickAsObservable.Subscribe(static _ => RaceEventsHelper.Resume()).AddTo(ActivateDisposables);
        _restartButton.OnClickAsObservable.Subscribe(_ => RaceEventsHelper.RestartAsync(level!).Run()).AddTo(ActivateDisposables);
        _quitButton.OnClickAsObservable.Subscribe(static _ => RaceEventsHelper.Exit(toMap: false)).AddTo(ActivateDisposables);
    }

    public override bool OnBackKey()
    {
        RaceEventsHelper.Resume();
        return true;
    }
}
