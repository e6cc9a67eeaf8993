using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Animation;

/// <summary>Shows a still picture for as long as the film would run.</summary>
public class VideoPlayer : Component
{
    IDisposable? turn;

    /// <summary>The picture's name in the content.</summary>
    public string Clip { get; set; } = "";

    /// <summary>Seconds.</summary>
    public float Length { get; set; } = 3;
    public float Speed { get; set; } = 1;
    public float Time { get; private set; }
    public bool IsPlaying { get; private set; }
    public bool IsPrepared { get; private set; }

    public event Action? Finished;

    public async Task Prepare()
    {
        if (IsPrepared)
            return;
        var picture = Clip.Length > 0 ? await Platform.Resources.LoadAsync<Picture>(Clip) : null;
        if (Get<RawImage>() is { } image)
        {
            image.Picture = picture;
            image.Enabled = false;
        }
        IsPrepared = true;
    }

    public async void Play()
    {
        Time = 0;
        IsPlaying = true;
        await Prepare();
        Show(IsPlaying);
    }

    /// <summary>Ends it and hides the picture.</summary>
    public void Stop()
    {
        IsPlaying = false;
        Show(false);
    }

    void Show(bool isShown)
    {
        if (Get<RawImage>() is { } image)
            image.Enabled = isShown;
    }

    void Update(float deltaTime)
    {
        if (!IsPlaying || !IsPrepared)
            return;
        Time += deltaTime * Speed;
        if (Time < Length)
            return;
        IsPlaying = false;
        Finished?.Invoke();
    }

    protected internal override void OnEnable()
    {
        var clock = Platform.Clock;
        turn = Platform.Loop.Add(Phase.Animation, () => Update(clock.DeltaTime));
    }

    protected internal override void OnDisable()
    {
        turn?.Dispose();
        IsPlaying = false;
    }
}
