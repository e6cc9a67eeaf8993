using Drayline.Profiles;
using Drayline.UI;
using Texts = Drayline.Core.LocalizationTerms.Windows_MessageBox_SavedGame;

namespace Drayline.Core;

/// <summary>Tells the player that the saved game was restored or lost, at each login until the message has been closed.</summary>
public static class SaveRecoveryNotice
{
    static readonly PerHost<ISaveRecoverySource?> _currentSource = new(static () => null);

    /// <summary>None with an outside backend: its log tells whoever runs it.</summary>
    public static ISaveRecoverySource? Source { get => _currentSource.Value; set => _currentSource.Value = value; }

    public static async Task ShowIfDue(CancellationToken cancellationToken)
    {
        if (Source is not { } source || await source.FindUntold() is not { } recovery)
            return;
        await Managers.Dialogs.ShowMessageBox(TextOf(recovery), WindowPriority.BackendMessages, cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        await source.MarkTold();
    }

    static string TextOf(SaveRecovery recovery)
    {
        var what = recovery.Loss switch
        {
            SaveLoss.Nothing => Texts.Restored,
            SaveLoss.LatestProgress => Texts.WentBack,
            _ => Texts.Lost,
        };
        return recovery.SetAside is { Length: > 0 } path
            ? $"{what}\n\n{Texts.SetAside}\n{Path.GetFileName(path)}\n<size=75%>{Path.GetDirectoryName(path)}</size>"
            : what;
    }
}
