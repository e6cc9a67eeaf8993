namespace Velmora.Engine.Rendering;

/// <summary>The names of the layers on which scene objects lie. Cameras choose by them what they see.</summary>
public static class Layers
{
    static readonly string[] Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Water", "UI", "PostProcessing",
        "Vehicles", "SelectedVehicle", "Shadow", "FakeReflections", "Snapshot", "Ground",
    ];

    /// <summary>Parts of a place that has one object for everything.</summary>
    internal static readonly int GroundMask = MaskOf("Ground"), WaterMask = MaskOf("Water");

    /// <summary>Kinds of drawing, on whichever layer their object lies.</summary>
    internal static readonly int ShadowMask = MaskOf("Shadow"), TransparentMask = MaskOf("TransparentFX"),
        ReflectionsMask = MaskOf("FakeReflections"), UiMask = MaskOf("UI");

    /// <summary>-1 for a name that is no layer.</summary>
    public static int NumberOf(string name) => Array.IndexOf(Names, name);

    /// <summary>The layer without which the window's picture leaves a pass out; 0 for none.</summary>
    internal static int MaskOf(RenderPass pass) => pass switch
    {
        RenderPass.Shadow => ShadowMask,
        RenderPass.GroundLight => ReflectionsMask,
        RenderPass.Smoke or RenderPass.Light => TransparentMask,
        _ => 0,
    };

    public static int MaskOf(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            if (NumberOf(name) is >= 0 and var number)
                mask |= 1 << number;
        return mask;
    }
}
