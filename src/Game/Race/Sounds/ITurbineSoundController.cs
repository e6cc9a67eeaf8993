namespace Drayline.Core;

/// <summary>Decides what a truck's turbo does.</summary>
public interface ITurbineSoundController : IDisposable
{
    void GearUp();

    /// <summary>The turbo stays silent from now on.</summary>
    /// <param name="duration">Seconds; the usual ones when it is missing.</param>
    void FadeAllForever(float? duration = null);

    /// <summary>Once in each physics step, also while the turbo fades away.</summary>
    /// <param name="normalizedClutch">How hard the engine works; 1 when it pulls with all its strength.</param>
    void Update(float deltaTime, float currentRPM, float redLineRPM, float normalizedClutch);
}
