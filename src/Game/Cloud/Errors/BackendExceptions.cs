/*
 * Declares the concrete failures of backend calls, grouped by the family they derive from.
 * AbstractBackendDelegates.HandleException switches on the family and not on these types, so the
 * base class chosen here settles whether the player reads a message and goes on, must update, or
 * meets a fatal failure. The message types here pass needToRethrow as false, which lets the caller
 * continue with an empty result. Types directly under BackendFatalException keep their text for
 * the log, while those under ExplainedFatalException show it to the player.
 */
using Texts = Drayline.Core.LocalizationTerms;

namespace AWS;

// Messages

/// <summary>The same request may succeed now: the clock was corrected, or a token renewed.</summary>
public sealed class BackendRetryHttpRequestException(string message) : BackendMessageException(message, needToRethrow: false);

/// <summary>
/// The player reads this text as it stands, because the message family does not replace it.
/// </summary>
public sealed class BackendUnauthorizedException()
    : BackendMessageException("Please login with admin access", needToRethrow: false);

/// <summary>
/// BackendErrors passes a localized sentence with the backend's message already put in.
/// </summary>
public sealed class NicknameErrorException(string message) : BackendMessageException(message, needToRethrow: false);

public sealed class RedeemCodeNotExistsException(string message) : BackendMessageException(message, needToRethrow: false);

public sealed class RedeemCodeAlreadyUsedException(string message) : BackendMessageException(message, needToRethrow: false);

// Out of step

public sealed class BackendConditionalCheckFailedException() : BackendDesyncException("ConditionalCheckFailedException");

// Updates

public sealed class BackendConfigNotFoundException(string message) : BackendUpdateException(message)
{
    /// <summary>
    /// The default is localized because the update family shows its message unchanged; a text given
    /// to the other constructor is shown just the same.
    /// </summary>
    public BackendConfigNotFoundException() : this(Texts.Windows_MessageBox.UpdateGameRequired) { }
}

public sealed class BackendUnsupportedProfileVersionException(string message) : BackendUpdateException(message)
{
    public BackendUnsupportedProfileVersionException() : this(Texts.Windows_MessageBox.UpdateGameRequired) { }
}

// For the caller

public sealed class BackendProfileMigrationRequiredException(string message) : BackendRethrowException(message)
{
    /// <summary>
    /// This text is never shown by HandleException, which rethrows the family without opening a
    /// window.
    /// </summary>
    public BackendProfileMigrationRequiredException() : this("ProfileMigrationRequired") { }
}

// Fatal

public sealed class SecurityTokenExpiredException(string message) : BackendFatalException(message);

/// <summary>
/// Derives from the explained family so that the player learns that the clock is wrong, instead of
/// reading the general sentence.
/// </summary>
public sealed class BackendInvalidSignatureExceptionTime() : ExplainedFatalException(Texts.Windows_MessageBox.TimeIsIncorrect);

public sealed class BackendMalformedHttpRequestException(string message) : BackendFatalException(message)
{
    public BackendMalformedHttpRequestException() : this("MalformedHttpRequest") { }
}

public sealed class BackendSocialAccessCheckError() : BackendFatalException("Social access check error");

/// <summary>
/// Thrown by the indexer of the route document when a key has no address. RouteDataHelper does not
/// retry it, since asking the same document again would give the same result.
/// </summary>
public sealed class BackendRouteConfigDataNotFountException(string message) : BackendFatalException(message)
{
    public BackendRouteConfigDataNotFountException() : this("BackendRouteConfigDataNotFountException") { }
}

/// <summary>
/// Thrown when a HEAD request succeeded but its answer lacks the wanted header.
/// </summary>
public sealed class BackendCustomHeaderNotFountException(string message) : BackendFatalException(message)
{
    public BackendCustomHeaderNotFountException() : this("BackendCustomHeaderNotFountException") { }
}

/// <summary>
/// Thrown for a null or empty address before any request is sent.
/// </summary>
public sealed class BackendUrlCannotBeDefaultException(string message) : BackendFatalException(message)
{
    public BackendUrlCannotBeDefaultException() : this("BackendUrlCannotBeDefaultException") { }
}

/// <summary>
/// The fallback for an avatar refusal whose message names neither face, frame nor badge.
/// </summary>
public sealed class AvatarItemNotAvailableException() : ExplainedFatalException(Texts.Windows_MessageBox_ChangeAvatar.AvatarItemNotAvailable);

public sealed class AvatarFaceNotAvailableException() : ExplainedFatalException(Texts.Windows_MessageBox_ChangeAvatar.AvatarFaceNotAvailable);

public sealed class AvatarFrameNotAvailableException() : ExplainedFatalException(Texts.Windows_MessageBox_ChangeAvatar.AvatarFrameNotAvailable);

public sealed class AvatarBadgeNotAvailableException() : ExplainedFatalException(Texts.Windows_MessageBox_ChangeAvatar.AvatarBadgeNotAvailable);

public sealed class DailyTournamentNotFoundException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.NoTournamentFound);

public sealed class DailyTournamentWrongAppVersionException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.WrongAppVersion);

public sealed class DailyTournamentRewardNotAvailableException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.RewardNotAvailable);

public sealed class DailyTournamentRewardAlreadyGivenException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.RewardAlreadyGiven);

/// <summary>
/// BackendErrors makes this from "DailyTournamentHasNotBeenStartedException", so a search for the
/// backend's name does not lead here directly.
/// </summary>
public sealed class DailyTournamentCouldNotGetPlayersException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.CouldNotGetPlayers);

/// <summary>
/// Stands for the backend's "DailyTournamentRegisterCooldownException".
/// </summary>
public sealed class DailyTournamentCouldNotRegisterException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.CouldNotRegister);

public sealed class DailyTournamentCouldNotBeStartedException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.CouldNotBeStarted);

public sealed class DailyTournamentCouldNotBeFinishedException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.CouldNotBeFinished);

public sealed class DailyTournamentPlayerNotFoundException() : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.PlayerNotFound);

/// <summary>
/// Shares its backend error type with DailyTournamentPlayerNotFoundException; only the message text
/// tells the two apart.
/// </summary>
public sealed class DailyTournamentPlayerNotFoundOrNeverFinishedRaceException()
    : ExplainedFatalException(Texts.Windows_MessageBox_Tournament.PlayerNotFoundOrNeverFinishedRace);
