using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>The layers that trucks and cameras use. A name that is no layer has the number -1 and an empty mask.</summary>
public static class LayerMasks
{
    public const string DefaultLayerName = "Default";
    public const string TransparentFXLayerName = "TransparentFX";
    public const string IgnoreRaycastLayerName = "Ignore Raycast";
    public const string WaterLayerName = "Water";
    public const string UILayerName = "UI";
    public const string PostProcessingLayerName = "PostProcessing";
    public const string VehicleLayerName = "Vehicles";
    public const string SelectedVehicleLayerName = "SelectedVehicle";
    public const string ShadowLayerName = "Shadow";
    public const string FakeReflectionsLayerName = "FakeReflections";
    public const string SnapshotLayerName = "Snapshot";
    public const string GroundLayerName = "Ground";

    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int DefualtLayer = Layers.NumberOf(DefaultLayerName);
    public static readonly int VehicleLayer = Layers.NumberOf(VehicleLayerName);
    public static readonly int SelectedVehicleLayer = Layers.NumberOf(SelectedVehicleLayerName);
    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int ShadowLayer = Layers.NumberOf(ShadowLayerName);
    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int PostProcessingLayer = Layers.NumberOf(PostProcessingLayerName);
    public static readonly int SnapshotLayer = Layers.NumberOf(SnapshotLayerName);
    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int DefualtMask = Layers.MaskOf(DefaultLayerName);
    public static readonly int VehicleMask = Layers.MaskOf(VehicleLayerName, SelectedVehicleLayerName);
    public static readonly int ShadowMask = Layers.MaskOf(ShadowLayerName);
    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int PostProcessingMask = Layers.MaskOf(PostProcessingLayerName);
    public static readonly int SnapshotMask = Layers.MaskOf(SnapshotLayerName);
    /// <summary>Nothing in the game uses it today.</summary>
    public static readonly int NonShadowMask = ~ShadowMask;
}
