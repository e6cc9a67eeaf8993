/*
 * Keeps the one live profile from Initialize to Dispose and passes its changes on to listeners of
 * ProfileChanged. It also hands out the token for work on that profile, replacing the source
 * behind it whenever the running work is cancelled.
 */
namespace Drayline.Profiles;

public sealed class ProfilesManager : IProfilesManager
{
    readonly Value<bool> _isProfileReceived = new(false);
    readonly ILogger _logger = LoggingService.GetLogger<ProfilesManager>();
    CancellationTokenSource? _cancellationTokenSource;

    public event Action<Profile> ProfileChanged = static _ => { };

    public bool? IsRestartAfterTutorial { get; set; }

    public Profile? Current { get; private set; }

    /// <summary>
    /// Read it anew for each piece of work: a token taken before CancelAllOperations stays
    /// cancelled.
    /// </summary>
    public CancellationToken CancellationToken => _cancellationTokenSource?.Token ?? CancellationToken.None;

    public ReadOnlyReactiveProperty<bool> IsProfileReceived => _isProfileReceived;

    public void Initialize()
    {
        Current = new Profile { SecondsUntil = static stamp => Core.Services.ClientServerTimer.GetDelta(stamp).TotalSeconds };
        Current.Changed += CurrentOnChanged;
        _cancellationTokenSource = new CancellationTokenSource();
    }

    public void RaiseProfileChanged(Profile profile)
    {
        _logger.Log(() => $"Profile changed: {Current}");
        ProfileChanged(profile);
    }

    public void CancelAllOperations()
    {
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = new CancellationTokenSource();
    }

    public void Dispose()
    {
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
        // Null if Initialize has not run or Dispose already has, so a second call does no harm.
        if (Current is not null)
            Current.Changed -= CurrentOnChanged;
        Current = null;
        _isProfileReceived.Value = false;
        IsRestartAfterTutorial = null;
    }

    void CurrentOnChanged(Profile profile)
    {
        // Set before the event is raised, so that its handlers already see the profile as
        // received.
        _isProfileReceived.Value = true;
        RaiseProfileChanged(profile);
    }
}
