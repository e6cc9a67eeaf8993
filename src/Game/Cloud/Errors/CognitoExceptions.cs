namespace AWS;

/// <summary>The body of a refusal by the identity service.</summary>
public sealed class CognitoError
{
    public string? __type;
    public string? message;

    public bool IsWhole => !string.IsNullOrEmpty(__type) && !string.IsNullOrEmpty(message);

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

public class CognitoFatalException(string message) : BackendFatalException(message);
public class CognitoTemporaryException(string message) : BackendFatalException(message);

public sealed class CognitoAliasExistsException(string message) : CognitoFatalException(message);
public sealed class CognitoCodeMismatchException(string message) : CognitoFatalException(message);
public sealed class CognitoExpiredCodeException(string message) : CognitoFatalException(message);
public sealed class CognitoExternalServiceException(string message) : CognitoTemporaryException(message);
public sealed class CognitoInternalErrorException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidIdentityPoolConfigurationException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidLambdaResponseException(string message) : CognitoTemporaryException(message);
public sealed class CognitoInvalidParameterException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidPasswordException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidSmsRoleAccessPolicyException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidSmsRoleTrustRelationshipException(string message) : CognitoFatalException(message);
public sealed class CognitoInvalidUserPoolConfigurationException(string message) : CognitoTemporaryException(message);
public sealed class CognitoLimitExceededException(string message) : CognitoTemporaryException(message);
public sealed class CognitoMFAMethodNotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoNotAuthorizedException(string message) : CognitoFatalException(message);
public sealed class CognitoPasswordResetRequiredException(string message) : CognitoTemporaryException(message);
public sealed class CognitoResourceConflictException(string message) : CognitoFatalException(message);
public sealed class CognitoResourceNotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoSoftwareTokenMFANotFoundException(string message) : CognitoFatalException(message);
public sealed class CognitoTooManyRequestsException(string message) : CognitoTemporaryException(message);
public sealed class CognitoUnexpectedLambdaException(string message) : CognitoTemporaryException(message);
public sealed class CognitoUserLambdaValidationException(string message) : CognitoFatalException(message);
public sealed class CognitoUserNotConfirmedException(string message) : CognitoFatalException(message);
public sealed class CognitoUserNotFoundException(string message) : CognitoFatalException(message);
