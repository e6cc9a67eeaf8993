using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Daily tournaments against recorded races.</summary>
static class TournamentDesk
{
    public static void Open(OperationTable table)
    {
    }

    public static List<DailyTournamentInfoServerData> Today(Visit visit) => [];

    public static void DropEnded(Visit visit)
    {
    }
}
