using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Velmora.Engine.States;
using Velmora.Engine.UI;

namespace Drayline.Core.States;

/// <summary>The first race, or one that the player has lost before.</summary>
public sealed class RaceInitialTutorialStateConditionTask : ConditionTask
{
    protected override bool OnCheck() =>
        RaceLinks.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial)
        || Managers.Player?.SelectedLevelModel.Value is { IsTutorialGearChangeHelpNeeded: true };
}

/// <summary>A hint at the line, before the player's foot starts the countdown.</summary>
public abstract class AbstractPreCountDownRaceTutorialState(string name) : AbstractTutorialState(name)
{
    // Seconds of real time in which the dials come to rest.
    const double Calm = 1.5;

    bool IsThrottleButtonDowned { get; set; }

    protected override async void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Shown without the game's windows, a race has no lessons.
        if (Managers.Windows?.FindWindow<GameWindow>() is { } window && await Teach(window).SuppressThrow())
            Finish();
    }

    /// <summary>What is said beside the pedal. The pedal ends it in any case.</summary>
    protected abstract TutorialHint TutorialTask(GameWindow window);

    void OnThrottleButtonDown(ThrottleButtonDownEvent _) => IsThrottleButtonDowned = true;

    async Task Teach(GameWindow window)
    {
        IsThrottleButtonDowned = false;
        using (GlobalWindowBlockerDisposable.SetBlock(useFade: true))
            await Platform.Loop.Delay(Calm, Platform.Clock.RealTime);
        // The race may have been paused or left meanwhile.
        if (!IsCurrent)
            return;
        EventSystem<ThrottleButtonDownEvent>.Subscribe(OnThrottleButtonDown);
        try
        {
            var hint = TutorialTask(window);
            await Managers.Tutorial.ShowTutorialWindow(hint with
            {
                ShowWhilePredicate = () => IsCurrent && !IsThrottleButtonDowned && hint.ShowWhilePredicate?.Invoke() != false,
                Target = window.ThrottleButton.RectTransform, CharacterType = Characters.Type.Durir, IsFadeActive = true,
            });
        }
        finally
        {
            EventSystem<ThrottleButtonDownEvent>.Unsubscribe(OnThrottleButtonDown);
        }
    }
}

/// <summary>Here is the pedal, there is the green zone.</summary>
public sealed class RaceInitialPreCountDownRaceTutorialState()
    : AbstractPreCountDownRaceTutorialState("RaceInitialPreCountDownTutorialState")
{
    protected override TutorialHint TutorialTask(GameWindow window) => new()
    {
        MessageTerm = "Windows/Tutorial/Initial/Pedal/Message",
        MessageAlign = MessageAlign.Left,
        HandTarget = window.ThrottleButton.RectTransform,
        SecondFadeTarget = (RectTransform)window.Tachometer.Transform,
        ArrowTarget = (RectTransform)window.Tachometer.Transform,
        ArrowOffset = new(window.Tachometer.GreenZoneOffset, 1.1f),
    };
}

/// <summary>The bottle is filled: it wants to be used on the way.</summary>
public sealed class RaceCareerWithNitrousPreCountDownRaceTutorialState()
    : AbstractPreCountDownRaceTutorialState("RaceCareerWithNitrousPreCountDownRaceTutorialState")
{
    // Seconds of real time.
    const float Longest = 5;

    protected override TutorialHint TutorialTask(GameWindow window)
    {
        var end = Platform.Clock.UnscaledTime + Longest;
        return new()
        {
            ShowWhilePredicate = () => !window.NitrousButton.IsPressed.Value && Platform.Clock.UnscaledTime < end,
            MessageTerm = "Windows/Tutorial/RaceCareerWithNitrous/PreCountDownRace/Message",
            MessageAlign = MessageAlign.Right,
            SecondFadeTarget = window.NitrousButton.RectTransform,
            ArrowTarget = window.NitrousButton.RectTransform,
            ArrowOffset = new(0.5f, 1),
        };
    }
}
