using System.Globalization;

namespace Velmora.Engine.Hosts;

/// <summary>Warns when the computer's memory runs out, whoever uses it, and again only after there was enough for a while.</summary>
public sealed class MemoryWatch
{
    // Seconds between two looks, and parts of all memory.
    const float Interval = 5;
    const double Little = 0.05, Enough = 0.1;

    float next;
    bool isLow;

    /// <param name="time">Seconds.</param>
    /// <returns>Whether to warn now.</returns>
    public bool Look(float time)
    {
        if (time < next)
            return false;
        next = time + Interval;
        return Judge(FreeShare());
    }

    /// <param name="free">The part of the memory that is free, or can be made so at once.</param>
    public bool Judge(double free)
    {
        var wasLow = isLow;
        isLow = free < (isLow ? Enough : Little);
        return isLow && !wasLow;
    }

    static double FreeShare()
    {
        if (OperatingSystem.IsLinux())
            try
            {
                return FreeShare(File.ReadLines("/proc/meminfo"));
            }
            catch (IOException)
            {
                // The runtime knows it too, though only from its last collection.
            }
        var memory = GC.GetGCMemoryInfo();
        return memory.TotalAvailableMemoryBytes > 0 ? 1 - (double)memory.MemoryLoadBytes / memory.TotalAvailableMemoryBytes : 1;
    }

    /// <param name="lines">Such as "MemAvailable:   12345 kB".</param>
    public static double FreeShare(IEnumerable<string> lines)
    {
        double total = 0, free = 0;
        foreach (var line in lines)
            if (line.StartsWith("MemTotal:", StringComparison.Ordinal))
                total = Number(line);
            else if (line.StartsWith("MemAvailable:", StringComparison.Ordinal))
            {
                free = Number(line);
                break;
            }
        return total > 0 && free > 0 ? free / total : 1;

        static double Number(string line) =>
            double.TryParse(line.AsSpan(line.IndexOf(':') + 1).Trim().TrimEnd("kB ").Trim(), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
