/*
 * Holds the type and message of an error answer from the identity service and converts them into a
 * typed exception. IsWhole tells whether both are present and should be checked before
 * ToException, which relies on them. The exceptions created for listed types belong to the fatal
 * or the temporary Cognito family.
 */
namespace AWS;

/// <summary>The body of a refusal by the identity service.</summary>
public sealed class CognitoError
{
    /// <summary>
    /// Named like the key in the JSON error body, so that a deserializer matching by name can fill
    /// it.
    /// </summary>
    public string? __type;
    public string? message;

    /// <summary>
    /// Null and empty both count as missing, so a body of some other shape is not taken for a
    /// service error.
    /// </summary>
    public bool IsWhole => !string.IsNullOrEmpty(__type) && !string.IsNullOrEmpty(message);

    /// <summary>
    /// Names must match exactly; one with a prefix would not be recognised. An unlisted type
    /// becomes a plain Exception that carries the type name and loses the message, and
    /// HandleException treats that as a failure of code. The null-forgiving marks check nothing at
    /// run time.
    /// </summary>
    public Exception ToException() => __type switch
    {
        "AliasExistsException" => new CognitoAliasExistsException(message!),
        "CodeMismatchException" => new CognitoCodeMismatchException(message!),
        "ExpiredCodeException" => new CognitoExpiredCodeException(message!),
        "ExternalServiceException" => new CognitoExternalServiceException(message!),
        "InternalErrorException" => new CognitoInternalErrorException(message!),
        "InvalidIdentityPoolConfigurationException" => new CognitoInvalidIdentityPoolConfigurationException(message!),
        "InvalidLambdaResponseException" => new CognitoInvalidLambdaResponseException(message!),
        "InvalidParameterException" => new CognitoInvalidParameterException(message!),
        "InvalidPasswordException" => new CognitoInvalidPasswordException(message!),
        "InvalidSmsRoleAccessPolicyException" => new CognitoInvalidSmsRoleAccessPolicyException(message!),
        "InvalidSmsRoleTrustRelationshipException" => new CognitoInvalidSmsRoleTrustRelationshipException(message!),
        "InvalidUserPoolConfigurationException" => new CognitoInvalidUserPoolConfigurationException(message!),
        "LimitExceededException" => new CognitoLimitExceededException(message!),
        "MFAMethodNotFoundException" => new CognitoMFAMethodNotFoundException(message!),
        "NotAuthorizedException" => new CognitoNotAuthorizedException(message!),
        "PasswordResetRequiredException" => new CognitoPasswordResetRequiredException(message!),
        "ResourceConflictException" => new CognitoResourceConflictException(message!),
        "ResourceNotFoundException" => new CognitoResourceNotFoundException(message!),
        "SoftwareTokenMFANotFoundException" => new CognitoSoftwareTokenMFANotFoundException(message!),
        "TooManyRequestsException" => new CognitoTooManyRequestsException(message!),
        "UnexpectedLambdaException" => new CognitoUnexpectedLambdaException(message!),
        "UserLambdaValidationException" => new CognitoUserLambdaValidationException(message!),
        "UserNotConfirmedException" => new CognitoUserNotConfirmedException(message!),
        "UserNotFoundException" => new CognitoUserNotFoundException(message!),
        _ => new Exception(__type),
    };
}
