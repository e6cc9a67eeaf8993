using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Where pictures and meshes lie when there is no graphics card: in memory that goes back to the system as soon as it is free.
/// Left alone, the C library of Linux puts them among small things and keeps their room, and the game grows by a hundred megabytes
/// with every few tracks. Blocks that come and go with each frame stay in its care, as that is faster.
/// </summary>
static partial class NativeMemory
{
    const int TrimThreshold = -1, MmapThreshold = -3;
    const int LeastLasting = 256 * 1024, Most = 32 * 1024 * 1024;

    static bool isKnown = System.OperatingSystem.IsLinux();
    static int users;

    /// <summary>Until this is disposed, large blocks are kept apart.</summary>
    public readonly ref struct Lasting
    {
        public Lasting()
        {
            if (Interlocked.Increment(ref users) == 1)
                Set(MmapThreshold, LeastLasting);
        }

        public void Dispose()
        {
            if (Interlocked.Decrement(ref users) > 0)
                return;
            Set(MmapThreshold, Most);
            Set(TrimThreshold, 2 * Most);
        }
    }

    /// <summary>Hands back what lies free between the small things.</summary>
    public static void Trim() => Call(static _ => TrimHeap(0), 0);

    static void Set(int option, int value) => Call(static setting => SetOption(setting.option, setting.value), (option, value));

    static void Call<T>(Func<T, int> function, T argument)
    {
        if (!isKnown)
            return;
        try
        {
            _ = function(argument);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library than glibc, which has its own ways.
            isKnown = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint keep);
}
