/*
 * Posts one error report as JSON to the webhook address in BackendSettings: application and device
 * in the main text, the message in an attachment. The outcome goes only to the logger, and the
 * caller gets no result to check.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine.Data;

namespace AWS;

/// <summary>Tells the developers of a fatal error. Whatever happens here stays here.</summary>
public static class SlackNotify
{
    /// <summary>Stands behind each stack frame of a release build and says nothing.</summary>
    const string EmptyFrame = "[0x00000] in <00000000000000000000000000000000>:0";

    static readonly TimeSpan _timeOut = TimeSpan.FromSeconds(5);

    public static async Task SendErrorDataWithException(string message, CancellationToken cancellationToken)
    {
        var logger = Logging.Logger;
        // The try also covers building the body and the cancellation of the request, so an
        // exception from either is logged and the awaited task still completes normally.
        try
        {
            var (application, device) = (Platform.Application, Platform.Device);
            var body = new JObject
            {
                ["text"] = $"{application.Identifier} - {application.Version}\n{application.Platform} : {device.Name} {SystemInfoUtils.PublicDeviceId}",
                ["attachments"] = new JArray(new JObject { ["text"] = message.Replace(EmptyFrame, "") }),
            }.ToString(Formatting.None);
            var address = BackendSettings.SlackErrorChanelWebHook;
            // Without an address the report ends up in the log alone and no request is made.
            if (address.Length == 0)
            {
                logger.Log("No address for error reports is set: " + body);
                return;
            }
            logger.Log("Try to send slack notify: " + body);
            var answer = await Platform.Http.Send(new HttpCall("POST", address)
            {
                Body = Encoding.UTF8.GetBytes(body),
                Headers = [new("Content-Type", "application/json")],
                TimeOut = _timeOut,
            }, null, cancellationToken);
            // A refused or failed request is logged as a warning and not sent again.
            if (answer.Outcome == HttpOutcome.Success)
                logger.Log("Slack notify sent");
            else
                logger.LogWarning("Slack notify sent error");
        }
        catch (Exception e)
        {
            logger.LogError($"SendErrorDataWithException failed with exception: {e}");
        }
    }
}
