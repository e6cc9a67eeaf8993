/*
 * Offers templates a target for each kind of value: private fields, lists, properties, an enum, a
 * curve, a reference by id and an event handler. The template tests write XML whose attributes and
 * ids match these names, then read the results through the public properties.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Maths;

namespace Drayline.Engine.Tests.Scenes;

/// <summary>A component with one of everything that a template can write.</summary>
public sealed class Signpost : Component
{
    /// <summary>
    /// Filled by a template element whose id is the field's name; several elements with the id
    /// "lamps" fill the list below.
    /// </summary>
    Lamp mainLamp = null!;
    List<Lamp> lamps = null!;
    SceneObject pole = null!;
    /// <summary>
    /// Stays 1 unless a template has a height attribute, which sets it although it is readonly.
    /// </summary>
    readonly float height = 1;

    public Lamp MainLamp => mainLamp;
    public IReadOnlyList<Lamp> Lamps => lamps;
    public SceneObject Pole => pole;
    public float Height => height;

    public Vector3 Place { get; set; }
    public Colour Paint { get; set; }
    public Weather Weather { get; set; }
    public int? Number { get; set; }
    public float[] Distances { get; set; } = [];
    public Curve? Glow { get; set; }
    public Lamp? Twin { get; set; }
    public int Clicks { get; private set; }
    public bool WokeWithLamp { get; private set; }

    /// <summary>
    /// Templates name this method as text in an event attribute, so renaming it breaks them without
    /// a compile error.
    /// </summary>
    void OnLampBroke(int number) => Clicks += number;

    protected override void OnWake() => WokeWithLamp = mainLamp != null;
}
