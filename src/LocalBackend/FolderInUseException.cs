/*
 * Tells the player which folder is taken and keeps the cause.
 */
namespace Drayline.LocalBackend;

public sealed class FolderInUseException(string folder, Exception problem)
    : Exception($"The game is already running with the player's data in {folder}.", problem);
