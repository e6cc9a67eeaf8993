using AWS;
using Drayline.UI;
using Drayline.UI.Dialogs;

namespace Drayline.Server;

public sealed class AlternativeProfileWrapper
{
    public AlternativeProfile? alt;
}

public static class ProfileUtils
{
    const string Terms = "Windows/PlayerProgressConflict/";

    static readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(ProfileUtils));

    /// <summary>
    /// Links a social account to the profile. Where two progresses meet, the player chooses which one goes on; nothing but that
    /// answer ends the choice.
    /// </summary>
    /// <param name="task">The running connect call.</param>
    /// <param name="cts">The caller's own wait; released before the player is asked.</param>
    /// <returns>
    /// Switched: the device has another profile now, and the game must restart. Failed: the account is not linked, and must be
    /// signed out. Neither: it is linked.
    /// </returns>
    public static async Task<(bool Switched, bool Failed)> LinkProfile(
        Task<(AlternativeProfileWrapper? Other, bool AlreadyLinked)> task, ProfileMergeSource mergeSource, CancellationTokenSource? cts)
    {
        AlternativeProfileWrapper? other;
        bool alreadyLinked;
        try
        {
            (other, alreadyLinked) = await task;
        }
        catch (BackendSocialAccessCheckError)
        {
            _logger.LogError("Very ugly Facebook exception");
            Release(cts);
            await Managers.Dialogs.ShowMessageBox(Translation.Text("Windows/Accounts/Refused"), WindowPriority.BackendMessages);
            return (false, true);
        }
        catch (Exception e)
        {
            if (e is not (OperationCanceledException or IBackendException { IsLogged: true }))
                _logger.LogException(e);
            return (false, true);
        }

        try
        {
            return await Decide(other, alreadyLinked, mergeSource, cts);
        }
        catch (OperationCanceledException)
        {
            // The window was cleared away with its question.
            return (false, true);
        }
    }

    static async Task<(bool Switched, bool Failed)> Decide(
        AlternativeProfileWrapper? other, bool alreadyLinked, ProfileMergeSource mergeSource, CancellationTokenSource? cts)
    {
        if (other?.alt is { } profile)
        {
            Release(cts);
            var action = await Managers.Dialogs.ShowPlayerProgressConflictWindow(
                new LocalPlayerProgress(showConfirm: false),
                new AlternativePlayerProgress(profile.Progress, profile.LastLogin, showConfirm: true)
                {
                    Experience = profile.Exp,
                    Gold = profile.Gold,
                    Money = profile.Silver,
                },
                Terms + (alreadyLinked ? "Choose" : "Local"), Terms + (alreadyLinked ? "Choose" : "Replace"));
            return await Merge(mergeSource, action);
        }
        if (!alreadyLinked)
            return (false, false);

        // This profile has another account of the network already: a new profile for this one, or none.
        Release(cts);
        while (true)
        {
            var action = await Managers.Dialogs.ShowCharacterQuestionWindow(new ProfileAlreadyLinked(), WindowPriority.BackendMessages)
                ? ProfileMergeAction.MergeUsingNew
                : ProfileMergeAction.MergeUsingMine;
            if (await Managers.Dialogs.ShowConfirmProfileWindow(Terms + "ConfirmMessage"))
                return await Merge(mergeSource, action);
        }
    }

    static void Release(CancellationTokenSource? cts)
    {
        if (cts is not { IsCancellationRequested: false })
            return;
        cts.Cancel();
        cts.Dispose();
    }

    static async Task<(bool, bool)> Merge(ProfileMergeSource mergeSource, ProfileMergeAction action)
    {
        try
        {
            return await Credential.ProfileMerge(mergeSource, action, CancellationToken.None);
        }
        catch (Exception e)
        {
            _logger.LogException(e);
            return (false, true);
        }
    }
}
