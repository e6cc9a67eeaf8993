namespace Drayline.LocalBackend.Graph;

/// <summary>The operations by the names of their root fields.</summary>
sealed class OperationTable : Dictionary<string, Operation>;
