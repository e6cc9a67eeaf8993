using System.Globalization;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Bench.Career;

/// <summary>
/// Drives every truck with hundreds of sets of upgrades and writes the times down as formulas, from which the races of the
/// career are made. A formula is off by some hundredths of a second.
/// </summary>
static class TimesBench
{
    const int RandomSetups = 250;
    const int EvenSetups = 60;
    const int DrivesOfAPerson = 401;

    static readonly int[] distances = [201, 402, 804, 1609];

    public static void Run()
    {
        var config = Documents.Config;
        var lines = new string[config.Cars.Count];
        Parallel.ForEach(config.Cars.Keys.Index(), new ParallelOptions { MaxDegreeOfParallelism = 4 }, truck =>
            lines[truck.Index] = $"\"{truck.Item}\": {{\n  {string.Join(",\n  ", Measure(config.Cars[truck.Item]))}}}");
        var file = Path.GetFullPath(Path.Combine(Documents.Folder, "../../art/balance/times.json"));
        File.WriteAllText(file, "{\n" + string.Join(",\n", lines) + "\n}\n");
        Console.WriteLine($"{lines.Length} trucks measured, {file} written");
    }

    static IEnumerable<string> Measure(CarInfo car)
    {
        var luck = new Random(car.Key!.Sum(letter => letter));
        var setups = Enumerable.Range(0, RandomSetups).Select(_ => Setup(_ => luck.Next(6)))
            .Concat(Enumerable.Range(0, 6 * EvenSetups).Select(i => Setup(_ => Math.Clamp(i / EvenSetups + new[] { -1, 0, 0, 1 }[luck.Next(4)], 0, 5))))
            .ToList();
        var terms = setups.ConvertAll(Terms);

        yield return $"\"index\": {TruckPerformance.Measure(car, new CarUpgradeSetup()).Index}";
        yield return $"\"player\": {Fit(race => race.Drive(Hands.Perfect, luck).Seconds)}";
        yield return $"\"rival\": {Fit(race => race.DriveAsRival(isWeak: false))}";

        // What an average person loses on a half tuned truck, in the middle of all drives.
        var half = new RaceDriving(car, Setup(_ => 2), car.baseCarTier <= CarTierEnum.TIER_3 ? 402 : 804);
        var best = half.Drive(Hands.Perfect, luck).Seconds;
        var lost = Enumerable.Range(0, DrivesOfAPerson).Select(_ => half.Drive(Hands.Average, luck).Seconds - best).Order().ElementAt(DrivesOfAPerson / 2);
        yield return string.Create(CultureInfo.InvariantCulture, $"\"lost\": {lost:0.000}");

        string Fit(Func<RaceDriving, float> drive) => "{" + string.Join(", ", distances.Select(distance =>
        {
            var times = setups.ConvertAll(setup => Math.Log(drive(new RaceDriving(car, setup, distance))));
            var factors = LeastSquares(terms, times).Select(factor => factor.ToString("0.#####", CultureInfo.InvariantCulture));
            return $"\"{distance}\": [{string.Join(", ", factors)}]";
        })) + "}";
    }

    static CarUpgradeSetup Setup(Func<CarComponentTypeEnum, int> level)
    {
        var setup = new CarUpgradeSetup();
        foreach (var component in CarUpgrades.ValidUpgrades)
            setup.UpgradeStatus[component] = level(component);
        return setup;
    }

    /// <summary>The terms of the formula for the logarithm of a time: 1, each level as a part of 5, and all products of two.</summary>
    static double[] Terms(CarUpgradeSetup setup)
    {
        var levels = CarUpgrades.ValidUpgrades.Select(component => setup.UpgradeStatus[component] / 5.0).ToArray();
        return [1, .. levels, .. levels.SelectMany((level, i) => levels.Skip(i).Select(other => level * other))];
    }

    /// <summary>The factors whose sums of terms come closest to the values.</summary>
    static double[] LeastSquares(List<double[]> terms, List<double> values)
    {
        var count = terms[0].Length;
        var system = new double[count, count + 1];
        for (var row = 0; row < terms.Count; row++)
        {
            for (var i = 0; i < count; i++)
            {
                for (var j = 0; j < count; j++)
                    system[i, j] += terms[row][i] * terms[row][j];
                system[i, count] += terms[row][i] * values[row];
            }
        }
        for (var pivot = 0; pivot < count; pivot++)
        {
            for (var i = 0; i < count; i++)
            {
                if (i == pivot)
                    continue;
                var factor = system[i, pivot] / system[pivot, pivot];
                for (var j = pivot; j <= count; j++)
                    system[i, j] -= factor * system[pivot, j];
            }
        }
        return [.. Enumerable.Range(0, count).Select(i => system[i, count] / system[i, i])];
    }
}
