/*
 * Reacts to failed backend operations as the handler that Request uses when a call names no other.
 * Message only informs the player, and the game goes on; Desync and Fatal show their text and then
 * restart; Update opens the store page before it restarts. Each awaits the message first and looks
 * at the cancellation token afterwards, because it may be cancelled in the meantime.
 */
using AWS;
using Texts = Drayline.Core.LocalizationTerms.Windows_MessageBox;

namespace Drayline.Server;

/// <summary>Tells the player what went wrong, and starts the game again where it cannot go on.</summary>
public class BackendDelegates : AbstractBackendDelegates
{
    public override async Task Message(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (isLogEnabled)
            _logger.Log("Message: " + message);
        await FailureScreen.Current.ShowMessage(message, cancellationToken);
    }

    public override async Task Desync(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (string.IsNullOrEmpty(message))
            message = Texts.DesyncDefault;
        if (isLogEnabled)
            _logger.LogError("Desync: " + message);
        // Replace, unlike string.Format, does not trip over other braces in the text. The log and
        // the restart line keep the bare message.
        await FailureScreen.Current.ShowMessage(Texts.DesyncTemplate.Replace("{0}", message), cancellationToken);
        RestartUnlessCancelled("Desync: " + message, cancellationToken);
    }

    public override async Task Fatal(string message, string? extendInfo, CancellationToken cancellationToken, bool isLogEnabled)
    {
        var line = $"Fatal error: {message} {extendInfo}";
        if (isLogEnabled)
            _logger.LogError(line);
        // Reports the details if there are any, otherwise the message; the player sees only the
        // message.
        await SlackNotify.SendErrorDataWithException(string.IsNullOrEmpty(extendInfo) ? message : extendInfo, cancellationToken);
        await FailureScreen.Current.ShowMessage(message, cancellationToken);
        RestartUnlessCancelled(line, cancellationToken);
    }

    public override async Task Update(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (isLogEnabled)
            _logger.Log("Update: " + message);
        await FailureScreen.Current.ShowMessage(message, cancellationToken);
        // Checked here and not in RestartUnlessCancelled, since the store page must not open
        // either.
        if (cancellationToken.IsCancellationRequested)
        {
            _logger.Log("Canceled Update: " + message);
            return;
        }
        UpdateAction();
        // Leaves one frame between opening the link and the restart.
        await Platform.Loop.NextFrame();
        FailureScreen.Current.RestartGame();
    }

    /// <summary>Opens the game's page in the store.</summary>
    public static void UpdateAction()
    {
        var link = SocialPages.Current.Update;
        LoggingService.GetLogger<BackendDelegates>().Log("Update Action: " + link);
        SocialPages.Open(link);
    }

    /// <summary>
    /// The cancelled case is logged whatever isLogEnabled says.
    /// </summary>
    void RestartUnlessCancelled(string line, CancellationToken cancellationToken)
    {
        // Whoever cancelled is restarting already.
        if (cancellationToken.IsCancellationRequested)
            _logger.Log("Canceled " + line);
        else
            FailureScreen.Current.RestartGame();
    }
}
