namespace Drayline.Bench.Evening;

/// <summary>Games without a window, of a player who has come to some point of the career.</summary>
static class Evenings
{
    /// <summary>Nothing of it is kept.</summary>
    public static void Play(CareerPoint point, bool isTold, Action<SoftwarePlayer> play)
    {
        var folder = Directory.CreateTempSubdirectory("evening");
        try
        {
            using var player = Careers.Begin(point, folder.FullName, isTold);
            play(player);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>To look at the screens in the middle of the career.</summary>
    public static void Save(CareerPoint point, string folder)
    {
        Directory.CreateDirectory(folder);
        Careers.Begin(point, folder, date: DateTimeOffset.UtcNow).Dispose();
        Console.WriteLine($"Play it with DRAYLINE_HOME={folder} ./play");
    }
}
