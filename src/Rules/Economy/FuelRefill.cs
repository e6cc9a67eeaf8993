using Drayline.Config;

namespace Drayline.Economy;

/// <summary>How the tank fills by itself. The backend does it before each operation, the client between two answers.</summary>
public static class FuelRefill
{
    /// <summary>One refill, when the tank has room. While room is left the next stamp moves on; it may lie in the past, too.</summary>
    public static bool TryStep(FuelConfigServerData rules, ref int count, ref int next)
    {
        if (count >= rules.FuelMax || rules.FuelDelta <= 0)
            return false;
        count += rules.FuelDelta;
        if (count < rules.FuelMax)
            next += rules.FuelDeltaTime;
        return true;
    }

    /// <summary>All refills that are due.</summary>
    public static void CatchUp(FuelConfigServerData rules, long now, ref int count, ref int next)
    {
        while (next <= now && TryStep(rules, ref count, ref next))
        {
        }
    }

    /// <summary>Takes fuel. A tank that was full begins to refill now.</summary>
    public static bool TryTake(FuelConfigServerData rules, int amount, int now, ref int count, ref int next)
    {
        if (amount > count)
            return false;
        var wasFull = count >= rules.FuelMax;
        count -= amount;
        if (wasFull && count < rules.FuelMax)
            next = now + rules.FuelDeltaTime;
        return true;
    }

    /// <summary>Seconds until the tank is full.</summary>
    public static int SecondsToFull(FuelConfigServerData rules, int count, int secondsToNext) =>
        Math.Max(0, secondsToNext + rules.FuelDeltaTime * Math.Max(0, rules.FuelMax - count - 1));
}
