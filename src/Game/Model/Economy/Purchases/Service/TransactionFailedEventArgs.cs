/*
 * Carries the StoreError of a failed transaction; as a record it compares by value.
 */
namespace Velmora.Services.Store;

public sealed record TransactionFailedEventArgs(StoreError Error);
