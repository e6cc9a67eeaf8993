/*
 * Builds one shared table of operations when it is first needed: Collect makes an empty
 * OperationTable and passes it to the Register method of each group, which enters its operations
 * there. LocalBackendHost builds the schema from the result.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Resolvers;

namespace Drayline.LocalBackend;

/// <summary>Everything that a client can ask for, by the name of its root field.</summary>
static class Operations
{
    /// <summary>
    /// A new group of resolvers has to be listed here, or its operations are missing from the
    /// table.
    /// </summary>
    public static OperationTable All { get; } = Collect(
        SignInResolvers.Register,
        LoginResolvers.Register,
        RaceResolvers.Register,
        DailyRaceResolvers.Register,
        TournamentResolvers.Register,
        GarageResolvers.Register,
        FuelResolvers.Register,
        ChestResolvers.Register,
        RewardResolvers.Register,
        QuestResolvers.Register,
        OfferResolvers.Register,
        MailResolvers.Register,
        ProfileResolvers.Register,
        WheelResolvers.Register,
        FestivalResolvers.Register,
        LookResolvers.Register,
        AdminResolvers.Register);

    static OperationTable Collect(params ReadOnlySpan<Action<OperationTable>> groups)
    {
        var table = new OperationTable();
        foreach (var register in groups)
            register(table);
        return table;
    }
}
