using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Smoke, dust or flames that leave an object along its y axis and are then left behind in the world. Nothing is allocated
/// while it runs.
/// </summary>
public sealed class ParticleSystem : Renderable
{
    struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Turn, Spin;
        public int Picture;
    }

    const int Capacity = 48;

    // Each system has its own chance, or two stacks would puff in step.
    static int systems;
    readonly Random random = new(Interlocked.Increment(ref systems));

    // Made when the first particle leaves: most systems of a truck never run.
    Particle[] particles = [];
    int count;
    float due;
    Vector3 lastPosition;
    bool hasMoved;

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

    /// <summary>So many puffs overlap that a processor that draws alone may show every second one, with the cover of two.</summary>
    public bool IsDense { get; set; }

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
            if (count < Capacity)
                Emit(position, own, random.NextSingle() * seconds);
    }

    void Emit(Vector3 position, Vector3 own, float age)
    {
        if (particles.Length == 0)
            particles = new Particle[Capacity];

        float Around() => random.NextSingle() * 2 - 1;
        var direction = Transform.Up + new Vector3(Around(), Around(), Around()) * Spread;
        var velocity = direction * Speed * (0.75f + random.NextSingle() * 0.5f) + own * Inheritance;
        particles[count++] = new()
        {
            // Spread along the way of this frame, so that speed leaves no gaps.
            Position = position + (velocity - own) * age,
            Velocity = velocity,
            Age = age,
            Life = Life * (0.5f + random.NextSingle() / 2),
            Size = 0.8f + random.NextSingle() * 0.4f,
            Turn = random.NextSingle() * MathF.Tau,
            Spin = Around(),
            Picture = random.Next(ParticleBatch.PictureCount),
        };
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != (IsLight ? RenderPass.Light : RenderPass.Smoke) || view.IsMirror)
            return;
        var batch = IsLight ? Platform.Graphics.Flames : Platform.Graphics.Smoke;
        var isThinned = IsDense && renderer.IsSoftware;
        foreach (ref var p in particles.AsSpan(0, count))
        {
            var age = p.Age / p.Life;
            var size = (StartSize + (EndSize - StartSize) * MathF.Sqrt(age)) * p.Size;
            var colour = Colour.Lerp(StartColour, EndColour, age);
            // It appears within a tenth of its life and fades towards the end, and before it could fill the picture.
            var near = Math.Clamp(Vector3.Distance(p.Position, view.Eye) / size - 1.2f, 0, 1);
            var alpha = colour.A * MathF.Min(1, age * 10) * (1 - age * age) * near;
            if (isThinned)
            {
                if (p.Picture % 2 == 0)
                    continue;
                alpha = 1 - (1 - alpha) * (1 - alpha);
            }
            if (alpha > 0.015f)
                batch.Add(new(p.Position, size, p.Turn, p.Picture, new Colour(Root(colour.R), Root(colour.G), Root(colour.B), alpha).ToRgba()), view);
        }

        static float Root(float light) => MathF.Sqrt(MathF.Max(0, light) / 4);
    }
}
