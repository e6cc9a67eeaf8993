using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.UI;

namespace Drayline.Core.States;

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
                Target = window.ThrottleButton.RectTransform,
                CharacterType = Characters.Type.Durir,
                IsFadeActive = true,
            });
        }
        finally
        {
            EventSystem<ThrottleButtonDownEvent>.Unsubscribe(OnThrottleButtonDown);
        }
    }
}
