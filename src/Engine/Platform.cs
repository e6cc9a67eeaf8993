using Velmora.Engine.Resources;
using Velmora.Engine.Scenes;

namespace Velmora.Engine;

/// <summary>
/// The door from game code to the machine below it. A host fills it before the first scene is loaded and empties it when it
/// closes. Components come from templates and cannot take constructor arguments, so they find their services here;
/// plain classes get what they need handed in.
/// </summary>
public static partial class Platform
{
    static IClock? clock;
    static IResources? resources;
    static IScenes? scenes;
    static ITemplates? templates;

    public static IClock Clock { get => Ready(clock); set => clock = value; }

    /// <summary>For what may also run before a host, such as a line of the log.</summary>
    public static IClock? ClockOrNone => clock;

    public static IResources Resources { get => Ready(resources); set => resources = value; }
    public static ITemplates Templates { get => Ready(templates); set => templates = value; }
    public static IScenes Scenes { get => Ready(scenes); set => scenes = value; }

    /// <summary>The living scene objects and their callbacks; the host's loop turns it.</summary>
    public static SceneWorld World { get; set; } = new();

    static T Ready<T>(T? service) where T : class =>
        service ?? throw new InvalidOperationException($"No host has provided {typeof(T).Name}. Start a host first.");
}
