/*
 * Sets up the pause window each time it is activated: which buttons show and work follows from the
 * selected level and the tutorial, and the three buttons hand over to RaceEventsHelper.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Resume, run the race again, or give it up.</summary>
public sealed class PauseWindow : Window
{
    UIButton _resumeButton = null!, _restartButton = null!, _quitButton = null!;
    Text _standing = null!;
    Amount _restartFuel = null!;
    SceneObject _spentFuel = null!;

    protected override void OnActivate()
    {
        base.OnActivate();
        var level = Managers.Player?.SelectedLevelModel.Value;
        // Without a level the type is null, which matches neither of the two and so counts as
        // regular.
        var isRegular = level?.LevelType is not (LevelTypeEnum.DailyBattle or LevelTypeEnum.Tournament);
        var isTutorialFinished = RaceLinks.Tutorial.IsFinished;
        _restartButton.Object.ActiveSelf = isRegular && (isTutorialFinished || Debug.IsDebugMode);
        _restartFuel.ShowFuelPrice(level);
        // Only the ZorereRadu type consults CanRestart; with no level the first test is already
        // true, so level is not read further.
        _restartButton.Interactable = level?.LevelType != LevelTypeEnum.ZorereRadu || level.CanRestart.CurrentValue;
        _quitButton.Object.ActiveSelf = isRegular && isTutorialFinished;
        // A missing level or config makes the comparison with 0 false, which hides it.
        _spentFuel.ActiveSelf = _quitButton.Object.ActiveSelf && level?.RaceConfigServerData?.Fuel > 0;
        _standing.Text = RacerStatistics.Format(RaceSceneController.Instance?.Timer.TimeMs ?? 0);

        if (level is not null)
            _restartButton.ExplainWhileDead(level.WhyNoRestart).AddTo(ActivateDisposables);

        OnClick(_resumeButton, RaceEventsHelper.Resume);
        OnClick(_restartButton, () => RaceEventsHelper.RestartAsync(level!));
        OnClick(_quitButton, static () => RaceEventsHelper.Exit(toMap: false));
    }

    public override bool OnBackKey()
    {
        RaceEventsHelper.Resume();
        return true;
    }
}
