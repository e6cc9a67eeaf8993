using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Maths;

namespace Drayline.Engine.Tests.Scenes;

/// <summary>A component with one of everything that a template can write.</summary>
public sealed class Signpost : Component
{
    Lamp _mainLamp = null!;
    List<Lamp> _lamps = null!;
    SceneObject _pole = null!;
    readonly float _height = 1;

    public Lamp MainLamp => _mainLamp;
    public IReadOnlyList<Lamp> Lamps => _lamps;
    public SceneObject Pole => _pole;
    public float Height => _height;

    public Vector3 Place { get; set; }
    public Colour Paint { get; set; }
    public Weather Weather { get; set; }
    public int? Number { get; set; }
    public float[] Distances { get; set; } = [];
    public Curve? Glow { get; set; }
    public Lamp? Twin { get; set; }
    public int Clicks { get; private set; }
    public bool WokeWithLamp { get; private set; }

    void OnLampBroke(int number) => Clicks += number;

    protected override void OnWake() => WokeWithLamp = _mainLamp != null;
}
