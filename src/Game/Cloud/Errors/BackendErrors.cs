/*
 * Turns the errors of a GraphQL answer into one exception for the caller to throw. ToException
 * goes through them in order and asks Known about each; the first with a listed type wins, and the
 * rest are not looked at. The family of the chosen exception then determines how
 * AbstractBackendDelegates treats the failure, so a changed mapping changes what the player
 * experiences.
 */
namespace AWS;

/// <summary>From the error types of the backend to the exceptions of the game.</summary>
static class BackendErrors
{
    /// <summary>The first error of a known type decides; unknown ones are told together.</summary>
    public static Exception ToException(IEnumerable<GraphQLError> errors)
    {
        // Gathers the messages of unknown errors passed so far. They are dropped when a known
        // error follows, except for a malformed request, which carries them in its own message.
        var told = "GraphQL error: ";
        foreach (var error in errors)
        {
            // Null means only that the type is not listed, and the search goes on.
            if (Known(error, told) is { } known)
                return known;
            told += error.message + "\n";
        }
        // Reached when no type was known, and also for an empty list, with the bare prefix as
        // text. The player gets the general sentence of a fatal failure, not this text.
        return new BackendFatalException(told);
    }

    /// <summary>
    /// Types are compared exactly, with case. Where one type covers several situations, the message
    /// decides, so those strings must equal the backend's wording. An unlisted message still ends
    /// the search: an avatar error falls back to the general avatar exception, a tournament one to
    /// a fatal exception naming the type. "DailyTournamentIsOverException" with "Race could not be
    /// started. Tournament is over" gives DailyTournamentCouldNotBeStartedException.
    /// </summary>
    static Exception? Known(GraphQLError error, string toldBefore) => error.errorType switch
    {
        "UnauthorizedException" or "Unauthorized" => new BackendUnauthorizedException(),
        "ExpiredTokenException" => new SecurityTokenExpiredException(error.message ?? ""),
        "NotEnoughFuel" or "DynamoDB:ConditionalCheckFailedException" => new BackendConditionalCheckFailedException(),
        "Unsupported profile version" => new BackendUnsupportedProfileVersionException(),
        "Profile migration required" => new BackendProfileMigrationRequiredException(),
        "SocialAccessCheckError" => new BackendSocialAccessCheckError(),
        "NicknameError" => new NicknameErrorException(
            LocalizationTerms.Windows_MessageBox.NicknameChangeError.Replace("{0}", error.message)),
        "RedeemCodeNotExistsException" => new RedeemCodeNotExistsException("xxx"),
        "RedeemCodeAlreadyUsedException" => new RedeemCodeAlreadyUsedException("xxx"),
        "MalformedHttpRequestException" =>
            new BackendMalformedHttpRequestException("Malformed Http Request\n" + toldBefore + error.message),
        "AvatarItemNotAvailableException" => error.message switch
        {
            "Avatar face not available" => new AvatarFaceNotAvailableException(),
            "Avatar frame not available" => new AvatarFrameNotAvailableException(),
            "Avatar badge not available" => new AvatarBadgeNotAvailableException(),
            _ => new AvatarItemNotAvailableException(),
        },
        "DailyTournamentNotFoundException" => new DailyTournamentNotFoundException(),
        "DailyTournamentWrongAppVersionException" => new DailyTournamentWrongAppVersionException(),
        "DailyTournamentRewardNotAvailableException" => new DailyTournamentRewardNotAvailableException(),
        "DailyTournamentRewardAlreadyGivenException" => new DailyTournamentRewardAlreadyGivenException(),
        "DailyTournamentHasNotBeenStartedException" => new DailyTournamentCouldNotGetPlayersException(),
        "DailyTournamentRegisterCooldownException" => new DailyTournamentCouldNotRegisterException(),
        "PlayerNotFoundInDailyTournamentException" => error.message switch
        {
            "No player found for daily tournament" => new DailyTournamentPlayerNotFoundException(),
            "No player found in daily tournament or player had never finished any race" =>
                new DailyTournamentPlayerNotFoundOrNeverFinishedRaceException(),
            _ => new BackendFatalException(error.errorType),
        },
        "DailyTournamentIsOverException" => error.message switch
        {
            "Race could not be started. Tournament is over" => new DailyTournamentCouldNotBeStartedException(),
            "Race could not be finished. Tournament is over" => new DailyTournamentCouldNotBeFinishedException(),
            _ => new BackendFatalException(error.errorType),
        },
        "InvalidSignatureException" or "BadRequestException" => new SignatureRefusedException(error.message ?? ""),
        _ => null,
    };
}

/// <summary>The transport looks whether the clock is to blame before anybody hears of it.</summary>
sealed class SignatureRefusedException(string message) : Exception(message);
