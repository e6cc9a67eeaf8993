/*
 * Tells which network the id of a SocialAccount belongs to.
 */
namespace Drayline.LocalBackend.Identity;

enum SocialNetwork
{
    Facebook,
    Apple,
    Google,
}
