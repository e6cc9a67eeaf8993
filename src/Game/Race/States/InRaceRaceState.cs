/*
 * In each update UpdateButtons matches the visible buttons to gear and nitrous, and then the chase
 * gets its turn. UpdateButtons also asks NextPrompt for a tutorial hint; its task is kept in
 * _prompt, and as long as that runs, neither buttons nor hints change. _shownButtons remembers the
 * last set, so that the window is called only for a change. Entry resets both, after a pause too,
 * while the long-press flag outlives a pause.
 */
using Drayline.MVVM;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core.States;

/// <summary>From the launch to the finish: keeps buttons, camera and blur in step with the truck, and helps beginners.</summary>
public sealed class InRaceRaceState() : RaceState("InRace", RaceStatusEnum.InRace)
{
    // Metres before the finish.
    const float LastHintDistance = 100;

    readonly RaceChase _chase = new();
    bool _longPressWasShown;
    GameWindowButtonEnum? _shownButtons;
    Task _prompt = Task.CompletedTask;

    static IRaceTutorial Tutorial => RaceLinks.Tutorial;

    static bool IsHelpNeeded => Managers.Player?.SelectedLevelModel.Value?.IsTutorialGearChangeHelpNeeded ?? false;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Back from a pause it is still the same race.
        var isResumed = Machine?.Previous is PauseRaceState;
        // Falls back to false in a new race, so the hint can come once in each; after a pause it
        // keeps its value.
        _longPressWasShown &= isResumed;
        _shownButtons = null;
        _prompt = Task.CompletedTask;
        _GameWindow.IsHUD_Visible = true;
        _GameWindow.SetTachometerDisplayState(TachometerDisplayStateEnum.Speed);
        _chase.Begin(isResumed);
        UpdateButtons();
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        if (RaceSceneController.Instance is not { LocalCarController: not null })
            return;

        UpdateButtons();
        _chase.Update();
    }

    /// <summary>
    /// Gears count from 0: with six of them, gear 5 offers only the way down and gear 0 only the
    /// way up, each with nitrous if there is some. A learner in gear 0 gets no gear button.
    /// </summary>
    static GameWindowButtonEnum _GetButtonsVisibleState(CarPhysics truck)
    {
        var gear = truck.GearBox.CurrentGear;
        var buttons = truck.NitrousAvailable ? GameWindowButtonEnum.Nitrous : GameWindowButtonEnum.None;
        // Who is learning needs one button only, and always the same.
        if (!Tutorial.IsFinished && IsHelpNeeded)
            return gear >= 1 ? buttons | GameWindowButtonEnum.GearUp : buttons;
        if (gear > 0)
            buttons |= GameWindowButtonEnum.GearDown;
        if (gear < truck.GearBox.NumGears - 1)
            buttons |= GameWindowButtonEnum.GearUp;
        return buttons;
    }

    void UpdateButtons()
    {
        // While a hint waits for a press, its button must stay.
        if (!_prompt.IsCompleted)
            return;
        if (RaceSceneController.Instance?.LocalCarController is not LocalPlayerCarController driver)
        {
            ShowButtons(GameWindowButtonEnum.None);
            return;
        }
        // Comes before the question for a hint, since from then on the buttons stay as they are
        // until the hint is over.
        ShowButtons(_GetButtonsVisibleState(driver.CarView.CarPhysics));
        if (NextPrompt(driver) is not { } prompt)
            return;
        _prompt = prompt.SuppressThrow();
        // The hint may have changed them when it is over.
        _shownButtons = null;
    }

    /// <summary>
    /// Null differs from None, so after a reset the next call reaches the window even when no
    /// button is due.
    /// </summary>
    void ShowButtons(GameWindowButtonEnum buttons)
    {
        if (_shownButtons == buttons)
            return;
        _shownButtons = buttons;
        _GameWindow.SetButtonsVisible(buttons);
    }

    /// <summary>
    /// The order is the priority: long press, gear up, nitrous. Null means that no hint is due now.
    /// </summary>
    Task? NextPrompt(LocalPlayerCarController driver)
    {
        var isFree = !Tutorial.IsTutorialWindowShowing && !RaceSceneController.IsRacePaused;
        // Once the tutorial is finished, this hint comes even during a pause or over a tutorial
        // window; the other two need an unfinished tutorial and neither of these.
        if (driver.IsNeedToGearUpLongPress && !_longPressWasShown && (isFree || Tutorial.IsFinished))
        {
            _longPressWasShown = true;
            return Tutorial.ShowGearUpLongPress();
        }
        if (Tutorial.IsFinished || !isFree)
            return null;

        var truck = driver.CarView.CarPhysics;
        if (IsHelpNeeded && !driver.IsNeedToGearUp && truck.GearBox.CurrentGear >= 1
            && truck.GearChangeLogic.ShouldShowLateMessage && driver.GetDistanceToFinishLine() > LastHintDistance)
            return Tutorial.ShowGearUp();

        var teachesNitrous = IsHelpNeeded || Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous);
        if (teachesNitrous && !driver.IsNeedToNitrous && truck is { NitrousAvailable: true, HasUsedNitrous: false }
            && truck.SpeedMPH > PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(truck.Engine.PeakHorsePower))
            return Tutorial.ShowNitrous();
        return null;
    }
}
