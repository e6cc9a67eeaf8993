using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Velmora.Engine.Data;

namespace AWS;

/// <summary>The one road to the game's backend over HTTPS: signed, merged into what the game holds, tried again where that helps.</summary>
public static partial class GraphQL
{
    const int MaxClockCorrections = 2;
    const int MaxTokenRenewals = 2;

    static readonly TimeSpan _requestTime = TimeSpan.FromSeconds(30);
    static readonly TimeSpan _clockCorrectionTime = TimeSpan.FromMilliseconds(5100);

    public static readonly JsonSerializerSettings JsonJsonSerializerSettings = new()
    {
        ContractResolver = new ListAndDictionaryClearingContractResolver(),
        NullValueHandling = NullValueHandling.Ignore,
        Converters = { new StringIntDictionaryConverter(), new EnumIntDictionaryConverter(), new NewerEnumConverter() },
    };

    /// <param name="queryName">The operation's field, whose content becomes the result; empty: the whole of "data".</param>
    /// <param name="mergeTargetOrNull">Filled in place and returned when given.</param>
    /// <param name="needsRecord">Null in the operation's field is no answer.</param>
    public static async Task<T?> Request<T>(string queryName, string graphql, AbstractBackendDelegates callbacks,
        T? mergeTargetOrNull, CancellationToken cancellationToken, bool needsRecord = false) where T : class
    {
        var logger = Logging.Logger.CurrentLogger;
        var query = NormalizeQuery(graphql);
        // All attempts carry one id: when only the answer was lost, the backend repeats it instead of charging twice.
        var requestId = Guid.NewGuid().ToString();
        var clockCorrections = 0;
        var tokenRenewals = 0;
        var networkErrors = 0;
        IDisposable? waiting = null;
        try
        {
            while (true)
            {
                try
                {
                    var credentials = await Credential.Get(cancellationToken);
                    var response = await GraphQlWebRequestWithCredentials(query, credentials, logger, cancellationToken,
                        requestId);
                    if (queryName.Length == 0)
                        return ParseResponse(response, mergeTargetOrNull);
                    using var reader = new OperationReader(new StringReader(response), queryName);
                    var result = Read(reader, mergeTargetOrNull);
                    // Whoever answered did not know the question. Taken for success, it would show what was never bought.
                    return reader.Answer is JsonToken.None || (reader.Answer is JsonToken.Null && needsRecord)
                        ? throw new BackendNetworkErrorException()
                        : result;
                }
                catch (BackendConfigNotFoundException e)
                {
                    await callbacks.HandleException(e, cancellationToken);
                }
                catch (BackendNetworkErrorException e)
                {
                    networkErrors++;
                    // Nobody waits for a request in the background, so nothing tells the player to.
                    if (!callbacks.GivesUpEarly)
                        waiting ??= CloudScreen.Current.ShowWaiting();
                    if (networkErrors > 1 && callbacks.GivesUpEarly)
                        throw;
                    await callbacks.HandleException(e, cancellationToken);
                }
                catch (BackendRetryHttpRequestException) when (clockCorrections < MaxClockCorrections)
                {
                    clockCorrections++;
                }
                catch (SecurityTokenExpiredException e) when (tokenRenewals < MaxTokenRenewals)
                {
                    tokenRenewals++;
                    logger.LogWarning($"SecurityTokenExpiredException was caught with message: '{e.Message}'. Retrying request");
                    Credential.DropCachedCredentials();
                    continue;
                }
                await Platform.Loop.Delay(1, Platform.Clock.RealTime);
            }
        }
        finally
        {
            waiting?.Dispose();
        }
    }

    /// <summary>One line, with double quotes in place of backquotes.</summary>
    public static string NormalizeQuery(string query) =>
        WhiteSpace().Replace(query.Replace("\r", "").Replace('`', '"'), " ");

    public static T? ParseResponse<T>(string response, T? mergeTargetOrNull) where T : class
    {
        using var reader = new JsonTextReader(new StringReader(response));
        return Read(reader, mergeTargetOrNull);
    }

    static T? Read<T>(JsonReader reader, T? mergeTargetOrNull) where T : class
    {
        var response = new GraphQLResponse<T> { data = mergeTargetOrNull };
        JsonSerializer.CreateDefault(JsonJsonSerializerSettings).Populate(reader, response);
        return mergeTargetOrNull ?? response.data;
    }

    /// <summary>One signed request without a second try. Without a logger neither request nor answer is logged.</summary>
    /// <returns>The answer as it came; it holds no errors.</returns>
    public static async Task<string> GraphQlWebRequestWithCredentials(string graphql, ImmutableCredentials credentials,
        ILogger? logger, CancellationToken cancellationToken, string? requestId = null)
    {
        var body = $"{{\"query\": {JsonConvert.ToString(graphql)}}}";
        logger?.Log(">>> Request: " + Secret().Replace(body, "***"));

        var bytes = Encoding.UTF8.GetBytes(body);
        var date = RequestSignature.FormatDate(SigningDateTime.Get);
        var endpoint = new SignedEndpoint(BackendSettings.AppsyncHost, BackendSettings.AppsyncUri, BackendSettings.AppsyncRegion);
        var call = new HttpCall("POST", "https://" + endpoint.Host + endpoint.Path)
        {
            Body = bytes,
            Headers =
            [
                new("Content-Type", RequestSignature.ContentType),
                new("X-Amz-Date", date),
                new("X-Amz-Security-Token", credentials.Token),
                new("Authorization", RequestSignature.Authorization(endpoint, credentials.AccessKey, credentials.SecretKey, date, bytes)),
                new("Platform", Credential.Platform),
                new("X-Request-Id", requestId ?? Guid.NewGuid().ToString()),
            ],
            TimeOut = _requestTime,
        };
        var answer = await Transfer.Send(call, nameof(GraphQlWebRequestWithCredentials), cancellationToken);
        if (answer.Outcome == HttpOutcome.ConnectionError || answer.Body.Length == 0)
            throw BackendNetworkErrorException.Logged(answer);
        var text = answer.Text;
        logger?.Log("<<< Response text: " + text);

        GraphQLErrorResponse? errors;
        try
        {
            errors = JsonConvert.DeserializeObject<GraphQLErrorResponse>(text);
        }
        catch (JsonException)
        {
            throw BackendNetworkErrorException.Logged(answer);
        }
        if (errors?.errors is { Count: > 0 } told)
        {
            var failure = BackendErrors.ToException(told);
            if (failure is SignatureRefusedException refused)
                await CorrectClock(refused.Message, logger, cancellationToken);
            throw failure;
        }
        return answer.Outcome == HttpOutcome.Success ? text : throw BackendNetworkErrorException.Logged(answer);
    }

    /// <summary>Always throws: either the request can be tried again with the right time, or nothing helps.</summary>
    static async Task CorrectClock(string refusal, ILogger? logger, CancellationToken cancellationToken)
    {
        if (!NotYetCurrent().IsMatch(refusal) && !Expired().IsMatch(refusal))
            throw new BackendInvalidSignatureExceptionTime();

        var isCorrected = await SigningDateTime.TimeCorrection(cancellationToken, logger)
            .WaitAsync(_clockCorrectionTime, Platform.Clock.RealTime, cancellationToken);
        if (!isCorrected)
        {
            var start = refusal.LastIndexOf('(') + 1;
            var end = start > 0 ? refusal.IndexOf(' ', start) : -1;
            if (end <= start || !RequestSignature.TryParseDate(refusal[start..end], out var serviceTime))
                throw new BackendInvalidSignatureExceptionTime();
            SigningDateTime.SetTimeCorrectionOnLogin(serviceTime - Platform.Clock.Now.UtcDateTime);
        }
        throw new BackendRetryHttpRequestException(LocalizationTerms.Windows_MessageBox.TimeIsIncorrect);
    }

    /// <summary>The value of an argument that opens an account or pays, in a body whose quotes are escaped.</summary>
    [GeneratedRegex("""(?<=\b(?:AccessToken|IdToken|AuthCode|Device|DeviceId|Receipt): \\")(?:\\\\\\.|\\\\|[^\\])*""")]
    private static partial Regex Secret();

    [GeneratedRegex(@"\s+")]
    private static partial Regex WhiteSpace();

    [GeneratedRegex(@"^Signature not yet current: [\dTZ]* is still later than [\dTZ]*.*")]
    private static partial Regex NotYetCurrent();

    [GeneratedRegex(@"^Signature expired: [\dTZ]* is now earlier than [\dTZ]*.*")]
    private static partial Regex Expired();
}
