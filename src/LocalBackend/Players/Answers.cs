using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

// What operations answer besides the profile, in the words of the schema.

sealed record Link(string IdentityId, string Token, bool AlreadyLinked);

sealed record Gain(Profile Profile, ChestContains Contains);

sealed record RaceBegin(Profile Profile, string Replay);

sealed record RaceReward(int RacePrize, int PerfectStart, int PerfectShifts, int GoodShifts, int Exp);

sealed record RaceEnd(Profile Profile, RaceReward Reward, ChestContains Contains);

sealed record NewLetter(Profile Profile, MailBoxMessageServerData Message);
