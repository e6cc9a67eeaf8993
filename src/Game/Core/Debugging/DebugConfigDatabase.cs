namespace Velmora.Debugging;

public static class DebugConfigDatabase
{
    public static bool IsDebugBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    /// <summary>The debug settings of this run, set by the program before the first use of <see cref="Debug"/>; none: the defaults.</summary>
    public static DebugConfig? Instance { get; set; }
}
