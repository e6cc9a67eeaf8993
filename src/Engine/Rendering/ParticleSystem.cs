using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Smoke, dust or flames that leave an object along its y axis and are then left behind in the world. All of a system is one draw
/// call, and nothing is allocated while it runs.
/// </summary>
public sealed class ParticleSystem : Renderable
{
    struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Turn, Spin;
        public int Picture;
    }

    // Four puffs side by side on the shared sheet.
    const int PicturesAcross = 2, PictureCount = 4;

    readonly int capacity;
    readonly Random random = new(1);

    // Made when the first particle leaves: most systems of a truck never run.
    Particle[] particles = [];
    int[] order = [];
    float[] depths = [];
    Mesh? mesh;
    Material? material;
    int count;
    float due;
    Vector3 lastPosition;
    bool hasMoved;

    public ParticleSystem() : this(48) { }

    public ParticleSystem(int capacity) => this.capacity = capacity;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 20;

    /// <summary>Seconds; each particle lives between half and all of it.</summary>
    public float Life { get; set; } = 1;
    public float StartSize { get; set; } = 0.3f;
    public float EndSize { get; set; } = 1.5f;

    /// <summary>Metres a second along the object's y axis.</summary>
    public float Speed { get; set; } = 3;

    /// <summary>How far the directions spread, 0 to 1.</summary>
    public float Spread { get; set; } = 0.2f;

    /// <summary>Metres a second at which warm smoke rises in the end; dust sinks.</summary>
    public float Rise { get; set; } = 0.6f;

    /// <summary>How fast the air takes the speed away, a second.</summary>
    public float Drag { get; set; } = 1.5f;

    /// <summary>Share of the object's own speed that a particle takes along, 0 to 1.</summary>
    public float Inheritance { get; set; } = 0.35f;

    /// <summary>Linear light at the start and the end of a life; alpha fades to nothing by itself.</summary>
    public Colour StartColour { get; set; } = new(0.5f, 0.5f, 0.5f, 0.5f);
    public Colour EndColour { get; set; } = new(0.6f, 0.6f, 0.6f, 0);

    /// <summary>Adds light in place of covering what is behind.</summary>
    public bool IsLight { get; set; }

    /// <summary>The sheet of puffs.</summary>
    public Texture? Texture { get; set; }

    public int Count => count;

    public void Clear() => count = 0;

    /// <summary>As if it had run for so many seconds already.</summary>
    public void Simulate(float seconds)
    {
        const float step = 0.1f;
        for (var left = seconds; left > 0; left -= step)
            Step(MathF.Min(step, left));
    }

    protected internal override void OnEnable()
    {
        hasMoved = false;
        base.OnEnable();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void OnUpdate() => Step(MathF.Min(Platform.Clock.DeltaTime, 0.1f));

    void Step(float seconds)
    {
        if (seconds <= 0)
            return;
        var position = Transform.Position;
        var own = hasMoved ? (position - lastPosition) / seconds : Vector3.Zero;
        lastPosition = position;
        hasMoved = true;

        var keep = MathF.Exp(-Drag * seconds);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                p = particles[--count];
                continue;
            }
            p.Velocity = new(p.Velocity.X * keep, Rise + (p.Velocity.Y - Rise) * keep, p.Velocity.Z * keep);
            p.Position += p.Velocity * seconds;
            p.Turn += p.Spin * seconds;
        }

        due = Rate > 0 ? due + Rate * seconds : 0;
        for (; due >= 1; due--)
            if (count < capacity)
                Emit(position, own, random.NextSingle() * seconds);
    }

    void Emit(Vector3 position, Vector3 own, float age)
    {
        if (particles.Length == 0)
            (particles, order, depths, mesh) = (new Particle[capacity], new int[capacity], new float[capacity], CardMeshes.Cards(capacity, isDynamic: true));

        float Around() => random.NextSingle() * 2 - 1;
        var direction = Transform.Up + new Vector3(Around(), Around(), Around()) * Spread;
        var velocity = direction * Speed * (0.75f + random.NextSingle() * 0.5f) + own * Inheritance;
        particles[count++] = new()
        {
            // Spread along the way of this frame, so that speed leaves no gaps.
            Position = position - own * age,
            Velocity = velocity,
            Age = age,
            Life = Life * (0.5f + random.NextSingle() / 2),
            Size = 0.8f + random.NextSingle() * 0.4f,
            Turn = random.NextSingle() * MathF.Tau,
            Spin = Around(),
            Picture = random.Next(PictureCount),
        };
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != (IsLight ? RenderPass.Light : RenderPass.Smoke) || count == 0 || view.IsMirror || Texture == null || mesh == null)
            return;
        material ??= new(Shader.Named("particle", IsLight ? "flame" : "puff"))
        {
            Blending = IsLight ? Blending.Add : Blending.Alpha,
            WritesDepth = false,
            IsTwoSided = true,
        };
        material.Main = Texture;
        Sort(view);
        for (var i = 0; i < count; i++)
            Write(mesh, i, particles[order[i]]);
        mesh.Update(count * 4);
        renderer.Draw(mesh, count * 2, material, Matrix4x4.Identity);
    }

    /// <summary>The farthest first.</summary>
    void Sort(CameraView view)
    {
        for (var i = 0; i < count; i++)
        {
            var depth = Vector3.Dot(particles[i].Position - view.Eye, view.Forward);
            var at = i;
            for (; at > 0 && depths[at - 1] < depth; at--)
                (depths[at], order[at]) = (depths[at - 1], order[at - 1]);
            (depths[at], order[at]) = (depth, i);
        }
    }

    void Write(Mesh mesh, int card, in Particle p)
    {
        var age = p.Age / p.Life;
        var colour = Colour.Lerp(StartColour, EndColour, age);
        // Appears within a tenth of its life and fades towards the end.
        var alpha = colour.A * MathF.Min(1, age * 10) * (1 - age * age);
        static float Root(float light) => MathF.Sqrt(MathF.Max(0, light) / 4);
        var packed = new Colour(Root(colour.R), Root(colour.G), Root(colour.B), alpha).ToRgba();
        var half = (StartSize + (EndSize - StartSize) * MathF.Sqrt(age)) * p.Size / 2;
        var (sin, cos) = MathF.SinCos(p.Turn);
        var (left, top) = (p.Picture % PicturesAcross, p.Picture / PicturesAcross);
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, y) = (corner is 1 or 2 ? 1f : -1f, corner >= 2 ? 1f : -1f);
            var at = card * 4 + corner;
            mesh.Positions[at] = p.Position;
            mesh.Normals![at] = new((x * cos - y * sin) * half, (x * sin + y * cos) * half, 0);
            mesh.TexCoords![at] = new((left + 0.5f + x * 0.49f) / PicturesAcross, (top + 0.5f - y * 0.49f) / PicturesAcross);
            mesh.Colours![at] = packed;
        }
    }

    protected internal override void OnDestroy() => mesh?.Dispose();
}
