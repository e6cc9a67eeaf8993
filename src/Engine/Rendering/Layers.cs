namespace Velmora.Engine.Rendering;

/// <summary>The names of the layers on which scene objects lie. Cameras choose by them what they see.</summary>
public static class Layers
{
    static readonly string[] Names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Water", "UI", "PostProcessing",
        "Vehicles", "SelectedVehicle", "Shadow", "FakeReflections", "Snapshot", "Ground",
    ];

    /// <summary>-1 for a name that is no layer.</summary>
    public static int NumberOf(string name) => Array.IndexOf(Names, name);

    public static int MaskOf(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            if (NumberOf(name) is >= 0 and var number)
                mask |= 1 << number;
        return mask;
    }
}
