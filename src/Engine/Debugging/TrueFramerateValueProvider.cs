namespace Velmora.Engine.Debugging;

/// <summary>Pictures a second. Frames that are computed and not drawn do not count.</summary>
public sealed class TrueFramerateValueProvider(IClock clock)
{
    float sincePicture;

    /// <summary>By the time between the last two pictures.</summary>
    public float Value { get; private set; }

    /// <summary>Once a frame.</summary>
    public void Refresh()
    {
        sincePicture += clock.UnscaledDeltaTime;
        if (!clock.IsFrameDrawn || sincePicture <= 0)
            return;
        Value = 1 / sincePicture;
        sincePicture = 0;
    }
}
