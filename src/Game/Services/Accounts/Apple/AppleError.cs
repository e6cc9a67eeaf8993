/*
 * Carries the code and optional texts of a failed sign-in; callers compare the code to tell a
 * cancellation from a failure.
 */
namespace Velmora.Async.Apple;

public sealed record AppleError(int Code, string? Domain = null, string? LocalizedDescription = null)
{
    public const int Unspecified = 1000, Cancelled = 1001, Failed = 1004;

    public IReadOnlyList<string>? LocalizedRecoveryOptions { get; init; }
    public string? LocalizedRecoverySuggestion { get; init; }
    public string? LocalizedFailureReason { get; init; }
}
