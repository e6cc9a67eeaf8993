namespace Drayline.LocalBackend.Identity;

enum SocialNetwork
{
    Facebook,
    Apple,
    Google,
}

readonly record struct SocialAccount(SocialNetwork Network, string Id);
