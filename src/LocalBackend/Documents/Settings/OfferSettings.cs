/*
 * Holds the offers' part of ServerSettings, a time in seconds.
 */
namespace Drayline.LocalBackend.Documents;

sealed class OfferSettings
{
    public int Seconds;
}
