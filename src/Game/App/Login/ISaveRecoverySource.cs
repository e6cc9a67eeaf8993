using Drayline.Profiles;

namespace Drayline.Core;

/// <summary>The game's own backend, which knows what had to be done about a damaged saved game.</summary>
public interface ISaveRecoverySource
{
    Task<SaveRecovery?> FindUntold();

    Task MarkTold();
}
