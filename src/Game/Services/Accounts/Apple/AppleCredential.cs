namespace Velmora.Async.Apple;

/// <param name="IdentityToken">None in a credential that is only a stored password.</param>
public sealed record AppleCredential(string User, byte[]? IdentityToken);
