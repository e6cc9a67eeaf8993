namespace Drayline.Core;

/// <summary>Plays the sounds of a turbo and leads from one to the next.</summary>
public interface ITurbineSoundSwitcher : IDisposable
{
    /// <summary>Spools up and goes on whistling.</summary>
    void Start();

    /// <summary>Blows off.</summary>
    void Shift();

    /// <summary>Silence for good.</summary>
    /// <param name="duration">Seconds; the usual ones when it is missing.</param>
    void FadeAll(float? duration = null);

    /// <summary>Carries a running change on by one physics step.</summary>
    /// <param name="pitch">Of the whistle; 1 when the turbo turns as fast as it can.</param>
    void Step(float deltaTime, float pitch);
}
