using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Lamps: what shines, how brightly, and what it lights.</summary>
partial class CarVisuals
{
    internal readonly Dictionary<CarLightEnableStateEnum, List<SceneObject>> _carLightEnableStateDictionary = [];

    /// <summary>Glows in front of headlights, amber, red and blue lamps.</summary>
    internal readonly List<LampGlows> lampGlows = [];
    internal readonly List<(Transform Node, ModelLamp Lamp)> lamps = [];
    internal LightPool? neon;

    public CarLightEnableStateEnum CarLightEnableState { get; private set; }

    public void SetLightEnabledState(CarLightEnableStateEnum state)
    {
        if (state == CarLightEnableState)
            return;
        CarLightEnableState = state;
        UpdateLightEnabledState(state);
        SetNightAllParticleSystem(state == CarLightEnableStateEnum.NightLight);
    }

    /// <summary>Shows each group of lamps whose every flag is set. A group without flags always shows.</summary>
    public void UpdateLightEnabledState(CarLightEnableStateEnum state)
    {
        foreach (var (key, group) in _carLightEnableStateDictionary)
            foreach (var light in group)
                light.ActiveSelf = (state & key) == key;

        var isNight = state == CarLightEnableStateEnum.NightLight;
        var headlights = (state & CarLightEnableStateEnum.DippedHeadlights) == 0 ? 0.6f : isNight ? 8 : 2.5f;
        var markers = (state & CarLightEnableStateEnum.ParkingLights) == 0 ? 0.25f : isNight ? 3 : 1.2f;
        var tail = (state & CarLightEnableStateEnum.Taillights) == 0 ? 0.25f : isNight ? 3 : 0.6f;
        if (_palette != null)
            TruckPaint.SetLamps(_palette, new(headlights, markers, tail, markers));
        // Air glows around lamps only in the dark.
        foreach (var glow in lampGlows)
            glow.Levels = isNight ? Vector4.One : new(0.3f, 0.25f, 0.2f, 0.25f);
    }

    /// <summary>The tubes glow in the paint's hue; under grey, black and white they are ice blue.</summary>
    internal void TintNeon(Surface paint)
    {
        var colour = paint.Colour;
        var (least, most) = (MathF.Min(colour.X, MathF.Min(colour.Y, colour.Z)), MathF.Max(colour.X, MathF.Max(colour.Y, colour.Z)));
        neon?.Colour = (most > least * 2 ? (colour - new Vector3(least)) / (most - least) : new Vector3(0.1f, 0.55f, 1)) * 0.5f;
    }

    /// <summary>Gathers the lamps of the parts that are shown.</summary>
    void CollectLamps()
    {
        for (var kind = 0; kind < lampGlows.Count; kind++)
        {
            var glow = lampGlows[kind];
            var toGlow = glow.Transform.WorldToLocal;
            var shown = new List<(Vector3, Vector3, int)>();
            foreach (var (node, lamp) in lamps)
                if (node.Object.IsActive && lamp.Material == TruckModel.Lamps[kind])
                {
                    var place = node.LocalToWorld * toGlow;
                    shown.Add((Vector3.Transform(lamp.Position, place), Vector3.TransformNormal(lamp.Direction, place), kind));
                }
            glow.Set(shown);
        }
    }
}
