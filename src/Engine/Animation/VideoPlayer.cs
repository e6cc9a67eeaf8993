using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Animation;

/// <summary>Plays a strip of frames on the <see cref="SpriteRenderer"/> beside it, in real time by its speed.</summary>
public class VideoPlayer : Component
{
    IDisposable? turn;

    /// <summary>Name of a picture in the content in which the frames stand above each other.</summary>
    public string Clip { get; set; } = "";

    public int Frames { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float Length { get; set; } = 3;

    public float Speed { get; set; } = 1;
    public float Time { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <exception cref="FileNotFoundException">The content has no such clip.</exception>
    public void Prepare()
    {
        if (Get<SpriteRenderer>() is not { Texture: null } screen)
            return;
        screen.Texture = Platform.Resources.Load<Texture>(Clip) ?? throw new FileNotFoundException($"The content has no clip {Clip}.");
        screen.Prepare();
    }

    public void Play()
    {
        Prepare();
        (Time, IsPlaying) = (0, true);
        ShowFrame();
    }

    public void Stop() => IsPlaying = false;

    void ShowFrame() => Get<SpriteRenderer>()?.ShowFrame(Math.Min((int)(Time / Length * Frames), Frames - 1), Frames);

    void Update()
    {
        if (!IsPlaying || Platform.Loop.IsHeld)
            return;
        Time += Platform.Clock.UnscaledDeltaTime * Speed;
        IsPlaying = Time < Length;
        ShowFrame();
    }

    protected internal override void OnEnable() => turn = Platform.Loop.Add(Phase.Animation, Update);

    protected internal override void OnDisable()
    {
        turn?.Dispose();
        Stop();
    }
}
