using System.Runtime.InteropServices;

namespace Velmora.Engine.Hosts;

/// <summary>The memory that native libraries take: pictures while they are decoded, textures of a driver without a card.</summary>
static partial class NativeHeap
{
    // Names of the C library's own header.
    const int MmapThreshold = -3;

    const int LargeBlock = 1 << 20;

    /// <summary>
    /// Large blocks go back to the system as soon as they are freed. GNU's library begins to keep them after the first few, and
    /// a game that loads one track after the other grows by 10 MB a race.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!System.OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MmapThreshold, LargeBlock);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with its own ways.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
