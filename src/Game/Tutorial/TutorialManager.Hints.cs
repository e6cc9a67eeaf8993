using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Core;

partial class TutorialManager
{
    /// <summary>Seconds of real time that a hint stands which nothing else ends.</summary>
    const double ShortHintTime = 2;

    public event Action? ShowTutorialWindowCalled;

    public static TutorialWindow? TutorialWindow => Managers.Windows.FindWindow<TutorialWindow>();

    public bool IsTutorialWindowShowing => TutorialWindow is { IsShowing: true };

    /// <summary>
    /// Leads the player to a button and waits until it is pressed. What the button does happens after the hint is gone. A hint
    /// that ends in any other way presses nothing: the button may cost money.
    /// </summary>
    /// <param name="buttonChild">A part of the button that stays bright in its place.</param>
    public async Task ShowTutorialWindow(UIButton button, TutorialHint hint, string? buttonChild = null)
    {
        var (isPressed, isDismissed) = (false, false);
        UIButtonEvent press = button.OnDown.Listeners > 0 ? button.OnDown : button.OnClick;
        var target = (buttonChild is null ? null : button.Transform.FindRecursively(buttonChild)) as RectTransform ?? button.RectTransform;
        using (press.Divert(_ => isPressed = true))
            await ShowTutorialWindow(hint with
            {
                Target = target,
                HandTarget = hint.HandTarget ?? target,
                IsFadeActive = hint.IsFadeActive ?? true,
                ShowWhilePredicate = () => !isPressed && !isDismissed && button.Alive() && button.IsRunning,
                OnConfirmKey = () => isPressed |= button.IsInteractable,
                OnBackKey = () => isDismissed = Debug.IsDebugMode,
                AfterFinishCallback = null,
            });
        if (isPressed && button.Alive())
            press.Invoke(button);
        hint.AfterFinishCallback?.Invoke(!isPressed);
    }

    /// <summary>Waits until no other hint is shown: they all share one window.</summary>
    public async Task ShowTutorialWindow(TutorialHint hint)
    {
        var token = HintToken;
        while (IsTutorialWindowShowing)
            if (!await Wait(() => !IsTutorialWindowShowing, token))
            {
                hint.AfterShowTutorialWindow?.Invoke();
                hint.AfterFinishCallback?.Invoke(true);
                return;
            }
        if (hint.Message is null && hint.MessageTerm is { Length: > 0 } term)
            hint = hint with { Message = new Message { Term = term } };

        var window = Managers.Windows.GetWindow<TutorialWindow>();
        bool isEndedByItself;
        RaceSceneController.PauseRace(hint.PauseRace);
        try
        {
            TellOfHint();
            window.Setup(hint);
            Managers.Windows.Show(window, WindowTransitions.FadeWithoutBlock);
            hint.AfterShowTutorialWindow?.Invoke();
            isEndedByItself = await WaitForEnd(window, hint, token);
        }
        finally
        {
            if (window.Alive() && window.IsShowing)
                await Managers.Windows.HideAsync(window, WindowTransitionsAsync.TutorialFadeWithoutBlock);
            RaceSceneController.ResumeRace(hint.PauseRace);
        }
        hint.AfterFinishCallback?.Invoke(!isEndedByItself);
    }

    /// <summary>Whoever only listens must not keep a lesson from the player.</summary>
    void TellOfHint()
    {
        try
        {
            ShowTutorialWindowCalled?.Invoke();
        }
        catch (Exception error)
        {
            _logger.LogException(error);
        }
    }

    /// <summary>A character speaks while the race stands.</summary>
    public static async Task ShowCharacterWindow(Message message, bool pauseRace = false)
    {
        RaceSceneController.PauseRace(pauseRace);
        try
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(message);
        }
        finally
        {
            RaceSceneController.ResumeRace(pauseRace);
        }
    }

    /// <summary>The player's data; the race goes on meanwhile, more quietly.</summary>
    public static async Task ShowGDPR()
    {
        RaceSceneController.PauseRace(false);
        try
        {
            await Managers.Dialogs.ShowGDPR();
        }
        finally
        {
            RaceSceneController.ResumeRace(false);
        }
    }

    /// <returns>False when the hint was broken off, or its window went with the scene.</returns>
    static async Task<bool> WaitForEnd(TutorialWindow window, TutorialHint hint, CancellationToken token)
    {
        var end = Platform.Clock.UnscaledTime + ShortHintTime;
        bool IsGone() => !window.Alive() || !window.IsShowing;
        bool IsOver() => hint.NeedListenTaps && window.IsTapped
            || (hint.ShowWhilePredicate is { } goesOn ? !goesOn() : !hint.NeedListenTaps && Platform.Clock.UnscaledTime >= end);
        return await Wait(() => IsGone() || IsOver(), token) && !IsGone();
    }

    /// <returns>False when the wait was broken off.</returns>
    static async Task<bool> Wait(Func<bool> isDone, CancellationToken token)
    {
        try
        {
            await Platform.Loop.Until(isDone, token: token);
            return !token.IsCancellationRequested;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }
}
