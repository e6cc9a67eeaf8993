using Velmora.Services;

namespace Drayline.Profiles;

/// <summary>Owns the one live profile and the token under which all work for it is done.</summary>
public interface IProfilesManager : IService
{
    /// <summary>Set when the game must start again after the tutorial; whoever starts it reads and clears this.</summary>
    bool? IsRestartAfterTutorial { get; set; }

    /// <summary>An answer of the backend has been merged into the profile.</summary>
    event Action<Profile> ProfileChanged;

    /// <summary>None before the manager is initialised and after it has ended.</summary>
    Profile? Current { get; }

    void RaiseProfileChanged(Profile profile);

    CancellationToken CancellationToken { get; }

    ReadOnlyReactiveProperty<bool> IsProfileReceived { get; }

    /// <summary>Cancels the present work; later work gets a new token.</summary>
    void CancelAllOperations();
}

public sealed class ProfilesManager : IProfilesManager
{
    readonly Value<bool> isProfileReceived = new(false);
    readonly ILogger _logger = LoggingService.GetLogger<ProfilesManager>();
    CancellationTokenSource? _cancellationTokenSource;

    public event Action<Profile> ProfileChanged = static _ => { };

    public bool? IsRestartAfterTutorial { get; set; }

    public Profile? Current { get; private set; }

    public CancellationToken CancellationToken => _cancellationTokenSource?.Token ?? CancellationToken.None;

    public ReadOnlyReactiveProperty<bool> IsProfileReceived => isProfileReceived;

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
        if (Current is not null)
            Current.Changed -= CurrentOnChanged;
        Current = null;
        isProfileReceived.Value = false;
        IsRestartAfterTutorial = null;
    }

    void CurrentOnChanged(Profile profile)
    {
        isProfileReceived.Value = true;
        RaiseProfileChanged(profile);
    }
}
