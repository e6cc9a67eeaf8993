using Drayline.Game.Tests.Evening;

namespace Drayline.Bench.Evening;

/// <summary>Saved games from the middle of the career, to look at the screens there.</summary>
static class SavedGames
{
    public static void Write(CareerPoint point, string folder)
    {
        Directory.CreateDirectory(folder);
        Careers.Begin(point, folder).Dispose();
        Console.WriteLine($"Play it with DRAYLINE_HOME={folder} ./play");
    }
}
