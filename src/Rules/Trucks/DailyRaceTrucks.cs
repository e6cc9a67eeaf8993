namespace Drayline.Config;

/// <summary>Which truck the daily race lends.</summary>
public static class DailyRaceTrucks
{
    const int RANDOM_TRUCK_SEED_OFFSET = 100500;

    /// <summary>Drawn by the number of the day, so that everybody drives the same truck. Null when there is none to lend.</summary>
    public static TrucksDataConfigServerData? FreeTruckOf(AdditionalConfig rows, int day)
    {
        var draw = new Random((day + RANDOM_TRUCK_SEED_OFFSET) % int.MaxValue);
        return rows.TrucksData.Where(truck => truck.isHighStakesFree).MinBy(_ => draw.NextDouble());
    }
}
