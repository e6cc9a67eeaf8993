using Drayline.Profiles;

namespace Drayline.Server;

public sealed class Halloween2021Response : WithProfileResponse
{
    public ChestContains? Contains;
    public Halloween2021Params? Params;

    public sealed class Halloween2021Params
    {
        /// <summary>Where the wheel stopped, one for each spin.</summary>
        public List<int> Slots = [];
        public List<PossibleReward> NewPrizes = [];
        public List<Halloween2021GuaranteedPrize> NewGuaranteedPrizes = [];

        /// <summary>Stamp from which chips for a video are there again.</summary>
        public int AdNext;
        public int Chips;
    }

    public sealed class Halloween2021GuaranteedPrize
    {
        public int Spin;
        public PossibleReward Reward = new();
    }
}
