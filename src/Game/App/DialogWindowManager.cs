using AWS;
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>Asks the player something, or tells something, and waits until the window is closed again.</summary>
public sealed class DialogWindowManager
{
    /// <param name="message">The text itself, in the player's language.</param>
    public async Task ShowMessageBox(string message, WindowPriority priority, CancellationToken cancellationToken = default)
    {
        // One after the other: a box that is up is never replaced. A change of scene may destroy it meanwhile.
        static bool IsFree() => Managers.Windows.FindWindow<MessageBoxWindow>() is not { ConfirmationTask.IsRunning: true };
        // Only a more urgent one does not wait: the one before may lie out of reach, below the sign that the game waits for the server.
        if (Managers.Windows.FindWindow<MessageBoxWindow>() is { ConfirmationTask.IsRunning: true } earlier && earlier.Priority < priority)
            earlier.ConfirmationTask.Finish(false);
        if (!IsFree())
            await Platform.Loop.Until(() => IsFree() || cancellationToken.IsCancellationRequested);
        if (cancellationToken.IsCancellationRequested)
            return;
        var box = Managers.Windows.GetWindow<MessageBoxWindow>();
        Managers.Windows.Show(box, WindowTransitions.Fade, priority);
        await box.Confirm(message, cancellationToken);
        if (box.IsShowing)
            Managers.Windows.Hide(box);
    }

    /// <summary>A character says something; ends when the player has read it.</summary>
    public Task ShowCharacterMessageWindow(Message message, WindowPriority? priority = null) =>
        Ask(Managers.Windows.GetWindow<CharacterMessageWindow>(), message, priority);

    public Task<bool> ShowCharacterQuestionWindow(Message message, WindowPriority? priority = null) =>
        Ask(Managers.Windows.GetWindow<CharacterQuestionWindow>(), message, priority);

    /// <returns>Whether the player has taken the boss's truck; <paramref name="onAccept"/> has run by then.</returns>
    public async Task<bool> ShowHighStakesPaidRaceWindow(Message message, CarModel carModel, Action onAccept)
    {
        var window = Managers.Windows.GetWindow<HighStakesPaidRaceWindow>();
        var isTaken = await window.ShowMessage(message, carModel, onAccept);
        await Close(window);
        return isTaken;
    }

    /// <summary>Before a race that the truck is far too slow for.</summary>
    public Task<ExtremeDifficultyWindow.Answer> ShowExtremeDifficultyWindow(Message message) =>
        Ask(Managers.Windows.GetWindow<ExtremeDifficultyWindow>(), message, null);

    /// <summary>Makes sure of a choice between two progresses, above the window that offers it.</summary>
    public Task<bool> ShowConfirmProfileWindow(string confirmMessageTerm) =>
        ShowCharacterQuestionWindow(
            new Message { Header = "Windows/PlayerProgressConflict/ConfirmTitle", Term = confirmMessageTerm },
            WindowPriority.BackendMessages);

    /// <param name="localProgressTerm">Caption of that card's button; empty keeps the card's own.</param>
    public Task<ProfileMergeAction> ShowPlayerProgressConflictWindow(
        IPlayerProgress localProgress, IPlayerProgress cloudProgress, string localProgressTerm, string cloudProgressTerm) =>
        Managers.Windows.GetWindow<PlayerProgressConflictWindow>()
            .OfferProgress(localProgress, cloudProgress, localProgressTerm, cloudProgressTerm);

    /// <summary>Lets a player whose account has progress begin anew on a fresh device.</summary>
    public Task<ProfileMergeAction> OfferEmptyProfile() => Managers.Windows.GetWindow<PlayerProgressConflictWindow>().OfferNewProfile();

    public async Task ShowDialogWindow(DialogData dialog)
    {
        var window = Managers.Windows.GetWindow<DialogWindow>();
        await window.ShowDialog(dialog);
        await Close(window);
    }

    public async Task<bool> ShowDialogQuestionWindow(DialogData dialog, string answerPositive, string answerNegative)
    {
        var window = Managers.Windows.GetWindow<DialogQuestionWindow>();
        var answer = await window.ShowDialogQuestion(dialog, answerPositive, answerNegative);
        await Close(window);
        return answer;
    }

    public async Task ShowBossGreetingDialogWindow()
    {
        var window = Managers.Windows.GetWindow<BossGreetingDialogWindow>();
        await window.ShowBossDialog();
        await Close(window);
    }

    public async Task ShowBossEndRaceDialogWindow(bool isLocalPlayerWinner)
    {
        var window = Managers.Windows.GetWindow<BossEndRaceDialogWindow>();
        // Blurred behind the speaker, the bar would only be a smear.
        var bar = Managers.Windows.FindWindow<TopPanel>()?.CanvasGroup;
        bar?.Alpha = 0;
        try
        {
            await window.ShowBossDialog(isLocalPlayerWinner);
            await Close(window);
        }
        finally
        {
            bar?.Alpha = 1;
        }
    }

    /// <returns>Whether the player wants to look at the one that has arrived.</returns>
    public async Task<bool> ShowUpgradesArrivedWindow(IReadOnlyList<(CarModel Truck, CarComponentTypeEnum Component)> upgrades)
    {
        var window = Managers.Windows.GetWindow<UpgradesArrivedWindow>();
        var answer = await window.Show(upgrades);
        await Close(window);
        return answer;
    }

    public async Task ShowGDPR()
    {
        var window = Managers.Windows.GetWindow<GDPRWindow>();
        await window.ShowGDPR();
        await Close(window);
        Services.Ads.GDPRConsent(true);
    }

    // A talk without lines was never shown, and a change of scene may have cleared a window away.
    static Task Close(Window window) => window.IsShowing ? Managers.Windows.HideAsync(window) : Task.CompletedTask;

    static async Task<T> Ask<T>(InteractiveCharacterWindow<T> window, Message message, WindowPriority? priority)
    {
        var answer = await window.ShowMessage(message, priority);
        await Close(window);
        return answer;
    }
}
