namespace Drayline.LocalBackend.Graph;

/// <summary>Carries out one root field and returns the object that its selection is read from.</summary>
delegate object? Operation(RequestContext context, Arguments args);
