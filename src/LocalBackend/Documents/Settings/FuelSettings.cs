/*
 * Holds the fuel part of ServerSettings, a time in seconds.
 */
namespace Drayline.LocalBackend.Documents;

sealed class FuelSettings
{
    public int VideoSeconds;
}
