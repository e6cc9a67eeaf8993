namespace Drayline.LocalBackend.Identity;

/// <summary>The temporary keys with which a client signs its requests.</summary>
readonly record struct SigningKeys(string AccessKey, string SecretKey, string SessionToken, long Expiration);
