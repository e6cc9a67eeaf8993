/*
 * Creates a new mobile service at each call; the caller has to initialize it before signing in.
 */
namespace Velmora.Services.Social;

public static class SocialServiceBuilder
{
    public static ISocialService GetDefaultSocialService() => new SocialServiceMobile();
}
