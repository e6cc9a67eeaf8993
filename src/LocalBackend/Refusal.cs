namespace Drayline.LocalBackend;

/// <summary>
/// An operation that is not carried out. The client chooses its reaction by the type, so types and some of the
/// messages are part of the contract.
/// </summary>
public sealed class Refusal(string errorType, string message) : Exception(message)
{
    const string MalformedType = "MalformedHttpRequestException";

    public string ErrorType => errorType;

    public bool IsMalformed => errorType == MalformedType;

    /// <summary>
    /// The client asks for something that its state cannot allow: it shows a message and starts again with a fresh profile.
    /// </summary>
    /// <param name="reason">Stands in brackets in the client's sentence: lower case, no full stop.</param>
    public static Refusal OutOfStep(string reason) => new("DynamoDB:ConditionalCheckFailedException", reason);

    public static Refusal Malformed(string reason) => new(MalformedType, reason);
}
