/*
 * Answers backend messages, desyncs, fatal errors and update notices without opening a window.
 * Each handler logs if allowed and then waits one frame, so the caller always resumes
 * asynchronously. Only Fatal also sends a report. One shared instance is enough, because the class
 * adds no state of its own.
 */
using AWS;
using Texts = Drayline.Core.LocalizationTerms.Windows_MessageBox;

namespace Drayline.Server;

/// <summary>For requests in the background: writes to the log and leaves the player alone.</summary>
public sealed class SilenceDelegates : AbstractBackendDelegates
{
    public static readonly SilenceDelegates Default = new();

    SilenceDelegates() { }

    public override bool GivesUpEarly => true;

    public override async Task Message(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (isLogEnabled)
            _logger.Log("Message: " + message);
        await Platform.Loop.NextFrame();
    }

    public override async Task Desync(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        // An empty message is replaced by the localized default, so the log line still says
        // something.
        if (isLogEnabled)
            _logger.LogError("Desync: " + (string.IsNullOrEmpty(message) ? Texts.DesyncDefault : message));
        await Platform.Loop.NextFrame();
    }

    public override async Task Fatal(string message, string? extendInfo, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (isLogEnabled)
            _logger.LogError($"Fatal error: {message} {extendInfo}");
        // Sent even when isLogEnabled is false, since that flag governs only the log. The extra
        // information goes to the log alone.
        await SlackNotify.SendErrorDataWithException(message, cancellationToken);
        await Platform.Loop.NextFrame();
    }

    public override async Task Update(string message, CancellationToken cancellationToken, bool isLogEnabled)
    {
        if (isLogEnabled)
            _logger.Log("Update: " + message);
        await Platform.Loop.NextFrame();
    }
}
