namespace Drayline.LocalBackend.Graph;

/// <summary>Carries out one root field and returns the object that its selection is read from.</summary>
delegate object? Operation(Visit visit, Arguments ask);

/// <summary>The operations by the names of their root fields.</summary>
sealed class OperationTable : Dictionary<string, Operation>;
