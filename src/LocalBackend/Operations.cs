using Drayline.LocalBackend.Desks;
using Drayline.LocalBackend.Graph;

namespace Drayline.LocalBackend;

/// <summary>Everything that a client can ask for, by the name of its root field.</summary>
static class Operations
{
    public static OperationTable All { get; } = Open(
        SignInDesk.Open,
        LoginDesk.Open,
        RaceDesk.Open,
        DailyRaceDesk.Open,
        TournamentDesk.Open,
        GarageDesk.Open,
        FuelDesk.Open,
        ChestDesk.Open,
        RewardDesk.Open,
        QuestDesk.Open,
        OfferDesk.Open,
        MailDesk.Open,
        PersonDesk.Open,
        EventDesk.Open,
        LookDesk.Open,
        AdministrationDesk.Open);

    static OperationTable Open(params ReadOnlySpan<Action<OperationTable>> desks)
    {
        var table = new OperationTable();
        foreach (var open in desks)
            open(table);
        return table;
    }
}
