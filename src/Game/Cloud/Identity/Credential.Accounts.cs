using Newtonsoft.Json;

namespace AWS;

public enum ProfileMergeSource
{
    Facebook = 0,
    Apple = 1,
    Google = 2,
}

public enum ProfileMergeAction
{
    MergeUsingNew = 0,
    MergeUsingMine = 1,
    MergeUsingTheirs = 2,
}

// Social accounts, and which player this device belongs to.
public static partial class Credential
{
    /// <summary>The next sign-in on this device begins with a new player.</summary>
    public static async Task DeviceForget(CancellationToken cancellationToken)
    {
        await Mutate("auth_device_forget", DeviceArguments, "", await Get(cancellationToken), cancellationToken);
        _state.Value.player = null;
    }

    public static Task<(T? Profile, bool AlreadyLinked)> FacebookConnect<T>(
        string profileId, string accessToken, string alternativeProfileInfoGraphQl, CancellationToken cancellationToken) where T : class =>
        Connect<T>(ProfileMergeSource.Facebook, profileId, accessToken, alternativeProfileInfoGraphQl, cancellationToken);

    public static Task<(T? Profile, bool AlreadyLinked)> AppleSignin<T>(
        string profileId, string idToken, string alternativeProfileInfoGraphQl, CancellationToken cancellationToken) where T : class =>
        Connect<T>(ProfileMergeSource.Apple, profileId, idToken, alternativeProfileInfoGraphQl, cancellationToken);

    public static Task<(T? Profile, bool AlreadyLinked)> GoogleSignin<T>(
        string profileId, string authCode, string alternativeProfileInfoGraphQl, CancellationToken cancellationToken) where T : class =>
        Connect<T>(ProfileMergeSource.Google, profileId, authCode, alternativeProfileInfoGraphQl, cancellationToken);

    static (string Connect, string Switch, string TokenName) OperationsOf(ProfileMergeSource source) => source switch
    {
        ProfileMergeSource.Facebook => ("profile_facebook_connect", "facebook_device_switch", "AccessToken"),
        ProfileMergeSource.Apple => ("profile_apple_signin_connect", "apple_signin_device_switch", "IdToken"),
        ProfileMergeSource.Google => ("profile_google_signin_connect", "google_signin_device_switch", "AuthCode"),
        _ => throw new ArgumentOutOfRangeException(nameof(source), source, null),
    };

    /// <summary>
    /// Links a social account to the profile. When it belongs to another player, the result is that player's summary, read with
    /// that player's own credentials.
    /// </summary>
    static async Task<(T? Profile, bool AlreadyLinked)> Connect<T>(ProfileMergeSource source, string profileId,
        string socialToken, string summaryQuery, CancellationToken cancellationToken) where T : class
    {
        var (operation, _, tokenName) = OperationsOf(source);
        var answer = await Mutate(operation,
            $"ID: {GraphQLText.Quote(profileId)}, {DeviceArguments}, {tokenName}: {GraphQLText.Quote(socialToken)}",
            "{ IdentityId Token AlreadyLinked }", await Get(cancellationToken), cancellationToken);
        var (token, identityId) = (TextOf(answer, "Token"), TextOf(answer, "IdentityId"));
        var alreadyLinked = (bool?)answer!["AlreadyLinked"] ?? false;
        if (token.Length == 0 && identityId.Length == 0)
            return (null, alreadyLinked);

        var logins = new Dictionary<string, string> { [CloudSettings.Current.IdentityProvider] = token };
        var theirs = await CognitoCredentialsForIdentity(identityId, logins, cancellationToken);
        var summary = await GraphQL.GraphQlWebRequestWithCredentials(summaryQuery, theirs, null, cancellationToken);
        _state.Value.others[source] = (theirs, socialToken);
        return (JsonConvert.DeserializeObject<GraphQLResponse<T>>(summary, GraphQL.JsonJsonSerializerSettings)?.data,
            alreadyLinked);
    }

    /// <summary>Does what the player chose after a connect found another account.</summary>
    /// <returns>Whether the game must restart, and whether the social account must be signed out.</returns>
    public static async Task<(bool Restart, bool SignOut)> ProfileMerge(
        ProfileMergeSource source, ProfileMergeAction action, CancellationToken cancellationToken)
    {
        if (!Enum.IsDefined(source))
            return (false, false);
        switch (action)
        {
            case ProfileMergeAction.MergeUsingNew:
                return await HandOver(() => DeviceForget(cancellationToken), cancellationToken);
            case ProfileMergeAction.MergeUsingTheirs when _state.Value.others.TryGetValue(source, out var theirs):
                var (_, operation, tokenName) = OperationsOf(source);
                var arguments = $"{DeviceArguments}, {tokenName}: {GraphQLText.Quote(theirs.SocialToken)}";
                return await HandOver(
                    async () => await Mutate(operation, arguments, "", await Get(cancellationToken), cancellationToken), cancellationToken);
            case ProfileMergeAction.MergeUsingMine or ProfileMergeAction.MergeUsingTheirs:
                return (false, true);
            default:
                return (false, false);
        }
    }

    /// <summary>
    /// Gives the device to another player. When no answer comes, that may have happened all the same: then only a new login can tell
    /// who plays here, and the game must not go on as the one before.
    /// </summary>
    static async Task<(bool Restart, bool SignOut)> HandOver(Func<Task> request, CancellationToken cancellationToken)
    {
        await Get(cancellationToken);
        try
        {
            await request();
        }
        catch (BackendNetworkErrorException)
        {
            Logging.Logger.LogWarning("It is not known whether the device has changed hands");
        }
        _state.Value.player = null;
        return (true, false);
    }
}
