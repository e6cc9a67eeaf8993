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
    /// Leads the player to a button and waits until he has pressed it. What the button does happens after the hint is gone, also
    /// when the hint was broken off.
    /// </summary>
    /// <param name="buttonChild">A part of the button that stays bright in its place.</param>
    public async Task ShowTutorialWindow(UIButton button, TutorialHint hint, string? buttonChild = null)
    {
        // A hint lies over everything: what somebody has just asked could not be answered any more.
        if (!await _Wait(() => !_IsUnderAQuestion(button), HintToken))
        {
            hint.AfterFinishCallback?.Invoke(true);
            return;
        }
        var isPressed = false;
        void Press(UIButton _) => isPressed = true;

        UIButtonEvent pressed = button.OnDown.Listeners > 0 ? button.OnDown : button.OnClick;
        var listeners = pressed.GetListenersAndClear();
        pressed.AddListener(Press);
        var target = (buttonChild is null ? null : button.Transform.FindRecursively(buttonChild)) as RectTransform ?? button.RectTransform;
        try
        {
            await ShowTutorialWindow(hint with
            {
                Target = target,
                HandTarget = hint.HandTarget ?? target,
                IsFadeActive = hint.IsFadeActive ?? true,
                WaitForAnother = hint.WaitForAnother && IsTutorialWindowShowing,
                ShowWhilePredicate = () => !isPressed && button.Alive() && button.IsRunning,
                AfterFinishCallback = null,
            });
        }
        finally
        {
            pressed.RemoveListener(Press);
            listeners.ForEach(pressed.AddListener);
        }
        if (button.Alive())
            listeners.ForEach(listener => listener(button));
        hint.AfterFinishCallback?.Invoke(!isPressed);
    }

    static bool _IsUnderAQuestion(UIButton button) =>
        Managers.Windows.LastWindow.CurrentValue is CharacterWindow { IsShowing: true } window && button.Alive() && !button.Transform.IsBelow(window.Transform);

    public async Task ShowTutorialWindow(TutorialHint hint)
    {
        var token = HintToken;
        if (hint.WaitForAnother && !await _Wait(() => !IsTutorialWindowShowing, token))
        {
            hint.AfterShowTutorialWindow?.Invoke();
            hint.AfterFinishCallback?.Invoke(true);
            return;
        }
        if (hint.Message is null && hint.MessageTerm is { Length: > 0 } term)
            hint = hint with { Message = new Message { Term = term } };

        RaceSceneController.PauseRace(hint.PauseRace);
        var isEndedByItself = false;
        try
        {
            ShowTutorialWindowCalled?.Invoke();
            var window = Managers.Windows.GetWindow<TutorialWindow>();
            window.Setup(hint);
            Managers.Windows.Show(window, WindowTransitions.FadeWithoutBlock);
            hint.AfterShowTutorialWindow?.Invoke();

            isEndedByItself = await _WaitForEnd(hint, token);
            if (window.Alive())
            {
                await Managers.Windows.HideAsync(window, WindowTransitionsAsync.TutorialFadeWithoutBlock);
                window.Setup(new TutorialHint());
            }
        }
        finally
        {
            RaceSceneController.ResumeRace(hint.PauseRace);
        }
        hint.AfterFinishCallback?.Invoke(!isEndedByItself);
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

    static async Task<bool> _WaitForEnd(TutorialHint hint, CancellationToken token)
    {
        var isTapped = false;
        using var taps = hint.NeedListenTaps && GameManager.Instance is { } game
            ? game.ClickStream.Merge(game.CancelStream).Subscribe(_ => isTapped = true) : null;
        var end = Platform.Clock.UnscaledTime + ShortHintTime;
        return await _Wait(
            () => isTapped || (hint.ShowWhilePredicate is { } goesOn ? !goesOn() : !hint.NeedListenTaps && Platform.Clock.UnscaledTime >= end),
            token);
    }

    /// <returns>False when the wait was broken off.</returns>
    static async Task<bool> _Wait(Func<bool> isDone, CancellationToken token)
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
