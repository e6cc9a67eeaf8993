using Drayline.LocalBackend.Documents;

namespace Drayline.LocalBackend.Resolvers;

static class EventRounds
{
    /// <summary>With a clock that is ahead and put right, a player sees the same few rounds again.</summary>
    const int Kept = 6;

    /// <summary>Whether it begins for this player. That happens once, whatever the clock does later.</summary>
    public static bool Begins(this RequestContext context, EventRound round) => context.Player.EventRounds.Add(round.Id);

    /// <summary>The rounds that were left, with the one that is left now as the last.</summary>
    public static List<T> With<T>(this List<T> rounds, T left) => [.. rounds.TakeLast(Kept - 1), left];
}
