namespace Drayline.Core;

/// <summary>
/// Decides when a truck's turbo spools up, once the engine pulls again after a shift, and when it blows off, at the next one.
/// </summary>
public sealed class TurbineSoundController(ITurbineSoundSwitcher switcher) : ITurbineSoundController
{
    /// <summary>The part of the red line at which the turbo begins to be heard.</summary>
    const float MinStartTurbineNormalizedRPM = 0.6f;

    // Of the whistle at that point. It needs so many seconds to follow the revs.
    const float LowestPitch = 0.7f;
    const float Inertia = 0.15f;

    float _pitch = LowestPitch;
    bool _gearUp;
    bool _waitToGearShifts;
    bool _preparedToStartTurbine;
    bool _wasStart;
    bool _fadeAll;

    public void GearUp() => _gearUp = true;

    public void Update(float deltaTime, float currentRPM, float redLineRPM, float normalizedClutch)
    {
        Decide(currentRPM, redLineRPM, normalizedClutch);
        var revs = (currentRPM / redLineRPM - MinStartTurbineNormalizedRPM) / (1 - MinStartTurbineNormalizedRPM);
        _pitch += (float.Lerp(LowestPitch, 1, Math.Clamp(revs, 0, 1)) - _pitch) * MathF.Min(deltaTime / Inertia, 1);
        switcher.Step(deltaTime, _pitch);
    }

    public void FadeAllForever(float? duration = null)
    {
        if (_fadeAll)
            return;
        _fadeAll = true;
        switcher.FadeAll(duration);
    }

    public void Dispose()
    {
        _fadeAll = true;
        switcher.Dispose();
    }

    void Decide(float currentRPM, float redLineRPM, float normalizedClutch)
    {
        if (_fadeAll)
            return;
        if (_gearUp)
        {
            if (_wasStart)
                switcher.Shift();
            _wasStart = false;
            _gearUp = false;
            _waitToGearShifts = true;
        }

        if (_waitToGearShifts)
        {
            if (normalizedClutch != 1)
                return;
            _waitToGearShifts = false;
            _preparedToStartTurbine = true;
        }
        else if (_preparedToStartTurbine && currentRPM >= MinStartTurbineNormalizedRPM * redLineRPM)
        {
            switcher.Start();
            _wasStart = true;
            _preparedToStartTurbine = false;
        }
    }
}
