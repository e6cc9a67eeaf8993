/*
 * Adds only its own type to Exception, so handlers can tell it apart.
 */
namespace Velmora.Services.Store;

public sealed class NullProductException(string message) : Exception(message);
