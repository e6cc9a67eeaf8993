using Velmora.Engine.Rendering;
using Velmora.Engine.Timing;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Each new screen leaves the files and unpacked pictures behind from which its textures were made. Where the textures lie in the main
/// memory too, that is given back soon after, while the player looks at the screen.
/// </summary>
sealed class Leftovers
{
    /// <summary>Bytes: so many are worth the work, and so few in an interval mean that nothing is being read.</summary>
    const long Worth = 24 << 20, Quiet = 1 << 20;

    /// <summary>Seconds.</summary>
    const float Interval = 0.4f;

    static long cleanedAt;

    float lookedAt;
    long allocated;

    /// <summary>Everything up to now has been given back.</summary>
    public static void Forget() => Interlocked.Exchange(ref cleanedAt, GC.GetTotalAllocatedBytes());

    /// <summary>Call it once a frame.</summary>
    public void Look(float now)
    {
        if (now < lookedAt + Interval)
            return;
        var before = allocated;
        (lookedAt, allocated) = (now, GC.GetTotalAllocatedBytes());
        if (allocated - before > Quiet || allocated - Interlocked.Read(ref cleanedAt) < Worth)
            return;
        Forget();
        // All threads stand for about a frame's time.
        Task.Run(SceneGraphics.GiveMemoryBack).RunLogged("Giving memory back");
    }
}
