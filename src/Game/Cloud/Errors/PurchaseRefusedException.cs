namespace AWS;

/// <summary>The backend will never grant this purchase, however often it is asked.</summary>
public sealed class PurchaseRefusedException(string message) : BackendRethrowException(message);
