namespace Drayline.LocalBackend;

/// <summary>
/// An operation that is not carried out. The client chooses its reaction by the type, so types and some of the
/// messages are part of the contract.
/// </summary>
public sealed class Refusal(string errorType, string message, bool needsAttention = false) : Exception(message)
{
    public string ErrorType => errorType;

    /// <summary>No honest client is refused for this reason: a client or a document has to be mended.</summary>
    public bool NeedsAttention => needsAttention;

    /// <summary>
    /// The client asks for something that its state cannot allow: it shows a message and starts again with a fresh profile.
    /// </summary>
    /// <param name="reason">Stands in brackets in the client's sentence: lower case, no full stop.</param>
    public static Refusal OutOfStep(string reason, bool needsAttention = false) =>
        new("DynamoDB:ConditionalCheckFailedException", reason, needsAttention);

    public static Refusal Malformed(string reason) => new("MalformedHttpRequestException", reason, needsAttention: true);
}
