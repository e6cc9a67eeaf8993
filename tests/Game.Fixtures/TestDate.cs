namespace Drayline.Fixtures;

public static class TestDate
{
    /// <summary>When every test game and its backend begin: a morning, so that no test meets midnight unless it means to.</summary>
    public static readonly DateTimeOffset Start = new(2024, 3, 5, 9, 0, 0, TimeSpan.Zero);
}
