/*
 * Gives the refusals of the identity service their own types, which CognitoError.ToException
 * creates by name. They divide into a fatal and a temporary group, so that a catch can take a
 * whole group at once. Both groups derive from BackendFatalException, so HandleException treats
 * them alike and shows the player the general sentence.
 */
namespace AWS;

/// <summary>
/// A sibling of CognitoTemporaryException, not its base: catching one does not catch the other.
/// </summary>
public class CognitoFatalException(string message) : BackendFatalException(message);
/// <summary>
/// The name alone causes no retry; code that wants one must catch this type before HandleException
/// sees it.
/// </summary>
public class CognitoTemporaryException(string message) : BackendFatalException(message);

public sealed class CognitoAliasExistsException(string message) : CognitoFatalException(message);
public sealed class CognitoCodeMismatchException(string message) : CognitoFatalException(message);
public sealed class CognitoExpiredCodeException(string message) : CognitoFatalException(message);
/// <summary>
/// In the temporary group, unlike CognitoInternalErrorException below.
/// </summary>
public sealed class CognitoExternalServiceException(string message) : CognitoTemporaryException(message);
public sealed class CognitoInternalErrorException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidIdentityPoolConfigurationException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidLambdaResponseException(string message) : CognitoTemporaryException(message);
public sealed class CognitoInvalidParameterException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidPasswordException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidSmsRoleAccessPolicyException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidSmsRoleTrustRelationshipException(string message) : CognitoFatalException(message);
/// <summary>
/// Temporary, whereas the identity pool's counterpart above is fatal, so a catch by group separates
/// the two.
/// </summary>
public sealed class CognitoInvalidUserPoolConfigurationException(string message) : CognitoTemporaryException(message);
public sealed class CognitoLimitExceededException(string message) : CognitoTemporaryException(message);
public sealed class CognitoMFAMethodNotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoNotAuthorizedException(string message) : CognitoFatalException(message);
/// <summary>
/// Also temporary, although the other refusals about a user's own account, such as
/// CognitoUserNotConfirmedException, are fatal.
/// </summary>
public sealed class CognitoPasswordResetRequiredException(string message) : CognitoTemporaryException(message);
public sealed class CognitoResourceConflictException(string message) : CognitoFatalException(message);
public sealed class CognitoResourceNotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoSoftwareTokenMFANotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoTooManyRequestsException(string message) : CognitoTemporaryException(message);
public sealed class CognitoUnexpectedLambdaException(string message) : CognitoTemporaryException(message);
/// <summary>
/// Fatal, while the two other Lambda failures are temporary.
/// </summary>
public sealed class CognitoUserLambdaValidationException(string message) : CognitoFatalException(message);
public sealed class CognitoUserNotConfirmedException(string message) : CognitoFatalException(message);
public sealed class CognitoUserNotFoundException(string message) : CognitoFatalException(message);
