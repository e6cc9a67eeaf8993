namespace Drayline.LocalBackend;

/// <summary>
/// An operation that is not carried out. The client chooses its reaction by the type, so types and some of the
/// messages are part of the contract.
/// </summary>
public sealed class Refusal(string errorType, string message) : Exception(OneLine(message))
{
    const string OutOfStepType = "DynamoDB:ConditionalCheckFailedException";
    const string MalformedType = "MalformedHttpRequestException";
    const int MaxLength = 200;

    public string ErrorType => errorType;

    /// <summary>No honest client is refused like this: it cheats, or it or a document has to be mended.</summary>
    public bool NeedsAttention => errorType is OutOfStepType or MalformedType;

    /// <summary>
    /// The client asks for something that its state cannot allow: it shows a message and starts again with a fresh profile.
    /// </summary>
    /// <param name="reason">For the log.</param>
    public static Refusal OutOfStep(string reason) => new(OutOfStepType, reason);

    public static Refusal Malformed(string reason) => new(MalformedType, reason);

    // A message may quote the request.
    static string OneLine(string message) => string.Concat(message.Take(MaxLength).Select(letter => char.IsControl(letter) ? ' ' : letter));
}
