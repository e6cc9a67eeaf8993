namespace Velmora.Engine.UI;

/// <summary>The bust of a character that breathes, and nods while it talks. The shoulders stay where they are.</summary>
public sealed class Portrait : Image, IMeshModifier
{
    const float Breath = 3, Nod = 6;
    const float BreathTime = 2, NodTime = 0.6f;

    // Parts of the height: below the first nothing moves, above the second the whole head does.
    const float Shoulders = 0.3f, Chin = 0.52f;
    const int Stripes = 12;

    float lift, talkTime;

    public Portrait() => KeepsRatio = true;

    /// <summary>Seconds that it goes on talking; set it at each balloon.</summary>
    public float TalkTime { get => talkTime; set => talkTime = value; }

    protected internal override void OnUpdate()
    {
        if (Sprite == null)
            return;
        var clock = Platform.Clock;
        talkTime = MathF.Max(0, talkTime - clock.UnscaledDeltaTime);
        var (height, time) = talkTime > 0 ? (Nod, NodTime) : (Breath, BreathTime);

        // In half units, so that a slow breath does not ask for a new picture in each frame.
        var now = MathF.Round(height * (1 - MathF.Cos(clock.UnscaledTime / time * MathF.Tau)) / 2 * 4) / 4;
        if (now == lift)
            return;
        lift = now;
        MarkMeshChanged();
    }

    void IMeshModifier.ModifyMesh(UiMesh mesh)
    {
        if (mesh.Count != 4)
            return;
        mesh.Cut(1, Stripes);
        for (var i = 0; i < mesh.Count; i++)
        {
            // Of the four corners of a stripe the second and third lie above.
            var part = (i / 4 + (i % 4 is 1 or 2 ? 1f : 0)) / Stripes;
            mesh.Vertices[i].Position.Y += lift * Math.Clamp((part - Shoulders) / (Chin - Shoulders), 0, 1);
        }
    }
}
