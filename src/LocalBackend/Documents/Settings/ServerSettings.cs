namespace Drayline.LocalBackend.Documents;

/// <summary>What the backend gives and how long it lets wait, where the client need not know it beforehand.</summary>
sealed class ServerSettings
{
    public RaceSettings Race = new();
    public RankSettings Rank = new();
    public FuelSettings Fuel = new();
    public ChestSettings Chests = new();
    public QuestSettings Quests = new();

    /// <summary>The prizes of six days of the daily race, one after the other.</summary>
    public List<DayPrize> DailyRace = [];

    public OfferSettings Offers = new();
    public SafeSettings Safe = new();
    public TournamentSettings Tournament = new();
    public EventCalendar Calendar = new();
}
