using Drayline.Profiles;

namespace Drayline.Server;

public sealed class RaceFinishWithChestContainsResponse : WithProfileResponse
{
    public Reward? Reward;
    public ChestContains? Contains;

    public RaceFinishWithChestContainsResponse() { }

    /// <summary>So that a result screen can treat every race alike.</summary>
    public RaceFinishWithChestContainsResponse(RaceFinishResponse? response)
    {
        Profile = response?.Profile;
        Reward = response?.Reward;
    }
}
