/*
 * Carries the outcome of one purchase: built from args it leaves Error at None, the enum's zero
 * value, and so counts as successful; built from an error it leaves Args null.
 */
namespace Velmora.Services.Store;

public sealed class PurchaseResult
{
    public PurchaseResult(PurchaseEventArgs args) => Args = args;
    public PurchaseResult(StoreError error) => Error = error;

    /// <summary>None after a failure.</summary>
    public PurchaseEventArgs? Args { get; }

    public StoreError Error { get; }
    public bool IsSuccessful => Error == StoreError.None;
    public bool IsCanceled => Error == StoreError.Cancelled;
    public bool IsSuccessfulOrWaitingForParents => Error is StoreError.None or StoreError.WaitingForParentsApproval;
}
