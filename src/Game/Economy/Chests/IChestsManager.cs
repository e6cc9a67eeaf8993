using Drayline.Profiles;

namespace Drayline.Core;

/// <summary>Opens the two chests that cost nothing.</summary>
public interface IChestsManager
{
    Task<(StoreManagerStatus Status, ChestContains? Contains)> OpenFreeChest();

    /// <summary>For a video that the caller has shown.</summary>
    Task<(StoreManagerStatus Status, ChestContains? Contains)> OpenAdChest();
}
