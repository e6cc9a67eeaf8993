using Drayline.LocalBackend.Documents;

namespace Drayline.LocalBackend.Resolvers;

static class EventRounds
{
    /// <summary>The calendar's round of this moment, once for each player: no clock that is put back brings it again.</summary>
    public static EventRound? BeginRound(this RequestContext context, SeasonalEvent kind) =>
        context.Settings.Calendar.RoundAt(kind, context.Reached) is { } round && context.Player.EventRounds.Add(round.Id) ? round : null;
}
