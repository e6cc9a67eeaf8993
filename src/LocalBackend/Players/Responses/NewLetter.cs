/*
 * Carries one mailbox message beside the profile that it goes with.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record NewLetter(Profile Profile, MailBoxMessageServerData Message);
