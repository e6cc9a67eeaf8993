/*
 * Answers with an identity, its token and whether the link existed before.
 */
namespace Drayline.LocalBackend.Players;

sealed record Link(string IdentityId, string Token, bool AlreadyLinked);
