namespace Drayline.Fixtures;

/// <summary>How well somebody drives.</summary>
/// <param name="Late">Seconds behind the best moment of a shift, in the middle; some come early.</param>
/// <param name="LateSpread">How much that varies.</param>
/// <param name="GoodLaunches">Share of launches with about the right revs.</param>
/// <param name="SlowLaunches">Share with too few; the rest spins.</param>
/// <param name="LaunchSpread">RPM beside the best revs at a good launch.</param>
public sealed record Hands(string Name, float Late, float LateSpread, float GoodLaunches, float SlowLaunches, float LaunchSpread = 300)
{
    /// <summary>As good as a person can be.</summary>
    public static readonly Hands Perfect = new("perfect", 0.04f, 0, 1, 0, LaunchSpread: 0);

    /// <summary>An average person's usual race.</summary>
    public static readonly Hands Steady = new("steady", 0.18f, 0, 1, 0, LaunchSpread: 0);

    /// <summary>A bad one's bad race.</summary>
    public static readonly Hands Clumsy = new("clumsy", 1.3f, 0, 0, 0);

    public static readonly Hands Careful = new("careful", 0.06f, 0.05f, 0.93f, 0.07f);
    public static readonly Hands Average = new("average", 0.18f, 0.13f, 0.78f, 0.16f);
    public static readonly Hands Bad = new("bad", 0.42f, 0.26f, 0.50f, 0.30f);
}
