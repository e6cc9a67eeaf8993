namespace Drayline.LocalBackend.Store;

/// <summary>The database belongs to a newer version of the game and stays as it is.</summary>
public sealed class NewerStoreException() : Exception("The saved game was written by a newer version. Please update the game.");
