using AWS;
using Drayline.Profiles;

namespace Drayline.Server;

/// <summary>
/// Everything that the game asks of its backend. Answers are merged into the live profile, whose subscribers then hear of it.
/// An operation whose failure the handler has dealt with gives an empty result; whoever shows or keeps something looks first.
/// </summary>
public static partial class Backend
{
    const string ConfigVersion = GameVersion.Major;
    const string ConfigMinorVersion = GameVersion.Minor;
    /// <summary>Nothing in the game uses it today.</summary>
    const string PatchVersion = GameVersion.Patch;

    static readonly BackendDelegates _cb = new();
    static readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(Backend));
    static readonly LoggerAWS _loggerAWS = new();

    /// <summary>The handler of every operation that names no other.</summary>
    public static AbstractBackendDelegates BackendDelegates => _cb;

    static void _Log(string message) => _logger.Log(message);

    static void _Log(string message, string awsLoggerName)
    {
        _Log(message);
        _loggerAWS.SetLoggerName(awsLoggerName);
    }

    static Task<TResult?> Mutate<TResult>(string operation, AbstractBackendDelegates? cb = null) =>
        Request<TResult>($"mutation {{ {operation} }}", checkUserId: true, cb);

    static Task<TResult?> Query<TResult>(string operation, AbstractBackendDelegates? cb = null) =>
        Request<TResult>($"query {{ {operation} }}", checkUserId: true, cb);

    /// <summary>For operations that go on with their result: an absorbed failure is one to their caller.</summary>
    static TResult Needed<TResult>(TResult? result) where TResult : class =>
        result ?? throw new InvalidOperationException("The backend gave no answer.");

    /// <summary>For changes that the game makes on its side too once they are done: an absorbed failure is one to their caller.</summary>
    static async Task Change(string operation) => Needed(await Mutate<Profile>(operation));

    /// <param name="request">The document; "#id" in it stands for the player's profile id.</param>
    /// <param name="checkUserId">Do not send without a profile id.</param>
    static async Task<TResult?> Request<TResult>(
        string request, bool checkUserId, AbstractBackendDelegates? cb = null, CancellationToken? cancellationToken = null)
    {
        var profiles = Managers.Profiles;
        var profile = profiles?.Current;
        var token = cancellationToken ?? profiles?.CancellationToken ?? CancellationToken.None;
        var handler = cb ?? _cb;
        try
        {
            var operation = OperationName(request);
            _loggerAWS.SetLoggerName(operation);
            token.ThrowIfCancellationRequested();
            if (checkUserId && string.IsNullOrEmpty(profile?.ID))
                throw new OperationCanceledException("Empty UserId");

            var document = request.Replace("#id", profile?.ID is { } id ? GraphQLText.Quote(id)[1..^1] : "0");
            var target = new Wrapper<TResult>();
            var hasProfile = typeof(TResult).IsAssignableTo(typeof(WithProfileResponse));
            if (hasProfile)
                target.data = Activator.CreateInstance<TResult>();
            else if (profile is TResult live)
                target.data = live;

            var changesProfile = hasProfile || typeof(TResult) == typeof(Profile);
            await GraphQL.Request(operation, document, handler, target, token, needsRecord: changesProfile);
            token.ThrowIfCancellationRequested();
            if (changesProfile)
                profile?.RaiseProfileChanged();
            return target.data;
        }
        catch (Exception e)
        {
            await handler.HandleException(e, token);
            return default;
        }
    }

    /// <summary>The first name behind the first brace.</summary>
    static string OperationName(string request)
    {
        var brace = request.IndexOf('{');
        if (brace < 0)
            throw new ArgumentException("Invalid request format, no '{' found");
        return string.Concat(request.Skip(brace + 1).SkipWhile(c => !IsOfName(c)).TakeWhile(IsOfName));

        static bool IsOfName(char c) => char.IsLetterOrDigit(c) || c is '_' or '-';
    }

    static string Quote(string? text) => GraphQLText.Quote(text);
    static string Truth(bool value) => value ? "true" : "false";

    /// <summary>At most seven digits; what is no number is told as 0.</summary>
    static string Number(float value) =>
        (float.IsFinite(value) ? value : 0).ToString("G7", System.Globalization.CultureInfo.InvariantCulture);
}
