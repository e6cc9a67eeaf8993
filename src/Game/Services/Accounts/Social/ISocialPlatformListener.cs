/*
 * Lets an account provider push its sign-in and sign-out results to its owner.
 */
namespace Velmora.Services.Social;

public interface ISocialPlatformListener
{
    void OnAuthenticationChanged(SocialUserInfo? user);
}
