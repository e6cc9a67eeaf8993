/*
 * Lets an AppleError travel as the failure of a task and writes its fields out for the log.
 */
namespace Velmora.Async.Apple;

public sealed class AppleException(AppleError appleError) : Exception
{
    const int Indent = 16;

    public AppleError AppleError { get; } = appleError;

    /// <summary>
    /// Replaces the usual exception text, stack trace included. A null field leaves its label with
    /// nothing after it.
    /// </summary>
    public override string ToString() =>
        Line("Code", AppleError.Code) + Line("Domain", AppleError.Domain) + Line("LocalizedDescription", AppleError.LocalizedDescription)
        + Line("LocalizedRecoveryOptions", string.Join(',', AppleError.LocalizedRecoveryOptions ?? []))
        + Line("LocalizedRecoverySuggestion", AppleError.LocalizedRecoverySuggestion)
        + Line("LocalizedFailureReason", AppleError.LocalizedFailureReason);

    static string Line(string label, object? value) => $"\n{new string(' ', Indent)}{label}: {value}";
}
