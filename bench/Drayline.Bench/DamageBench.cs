namespace Drayline.Bench;

/// <summary>Whether any single damage to the files of a saved game costs more than the last evening, or goes untold.</summary>
static class DamageBench
{
    public static bool Run(int count)
    {
        using var saves = new DamagedSaves();
        var outcomes = new List<string>();
        for (var seed = 0; seed < count; seed++)
        {
            var (damage, told, fault) = saves.Try(seed);
            if (fault is not null)
                Console.WriteLine($"seed {seed}, {damage}: {fault}");
            outcomes.Add(fault is not null ? "wrong" : told is null ? "whole, with nothing to tell" : $"told as lost: {told}");
        }
        foreach (var (outcome, times) in outcomes.CountBy(outcome => outcome).OrderByDescending(pair => pair.Value))
            Console.WriteLine($"{times,6} {outcome}");
        return !outcomes.Contains("wrong");
    }
}
