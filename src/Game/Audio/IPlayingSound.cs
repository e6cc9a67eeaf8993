namespace Drayline.Core;

/// <summary>A sound that was started. Once it has ended, changes do nothing.</summary>
public interface IPlayingSound
{
    float Volume { get; set; }

    float Pitch { get; set; }

    /// <summary>It has ended.</summary>
    bool IsPlayed { get; }

    /// <summary>Seconds; 0 once it has ended, as <see cref="Time"/> is.</summary>
    float ClipLength { get; }

    float Time { get; }
}
