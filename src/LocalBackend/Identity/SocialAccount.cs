/*
 * Pairs a network with an id; two values are equal only when both parts are.
 */
namespace Drayline.LocalBackend.Identity;

readonly record struct SocialAccount(SocialNetwork Network, string Id);
