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
