/*
 * Holds the services of the current host in static slots, one set for the whole process. Setters
 * fill a slot, getters pass it through Ready, and Leave empties them together, with the loop as
 * the mark of whose they are.
 */
using Velmora.Engine.Device;
using Velmora.Engine.Input;

namespace Velmora.Engine;

public static partial class Platform
{
    static Loop? loop;
    static IInput? input;
    static IApplication? application;
    static IDevice? device;

    public static Loop Loop { get => Ready(loop); set => loop = value; }
    public static IInput Input { get => Ready(input); set => input = value; }
    public static IApplication Application { get => Ready(application); set => application = value; }
    public static IDevice Device { get => Ready(device); set => device = value; }

    /// <summary>A host that closes takes its services along, unless another one has come meanwhile.</summary>
    internal static void Leave(Loop leaving)
    {
        // Compares the field, not the property, so a second call with the same loop finds null and
        // changes nothing.
        if (!ReferenceEquals(loop, leaving))
            return;
        (clock, loop, input, application, device) = (null, null, null, null, null);
        (store, files, cache, http, datagram) = (null, null, null, null, null);
        (resources, scenes, templates, texts, audio) = (null, null, null, null, null);
        (notifications, productStore, Console) = (null, null, null);
        (HelpDesk, attribution) = (null, null);
        // These are emptied in place, so entries do not carry over to the next host.
        AnalyticsSinks.Clear();
        SignIns.Clear();
        Rendering.Camera.ForgetListeners();
    }
}
