using System.Runtime.InteropServices;
using Velmora.Engine.Hosts;

namespace Drayline.Desktop;

static class InWindow
{
    /// <summary>Opens the window, starts something in it and runs that to its end.</summary>
    /// <returns>The process's exit code.</returns>
    public static int Run(HostOptions options, Action<WindowHost> start)
    {
        using var host = new WindowHost(options);
        var isAsked = false;
        using var ending = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        return host.Run(() => start(host));

        // Asked once, the game still saves what it has to. Asked again, it ends on the spot.
        void End(PosixSignalContext signal)
        {
            signal.Cancel = !isAsked;
            isAsked = true;
            host.AskToEnd();
        }
    }
}
