namespace Drayline.Core;

/// <summary>
/// Decides when a truck's turbo spools up, once the engine pulls again after a shift, and when it blows off, at the next one.
/// </summary>
public sealed class TurbineSoundController(ITruckVoice voice) : IDisposable
{
    /// <summary>The part of the red line at which the turbo begins to be heard.</summary>
    const float MinStartTurbineNormalizedRPM = 0.6f;

    readonly TurbineSoundSwitcher _switcher = new(voice);
    bool _gearUp;
    bool _waitToGearShifts;
    bool _preparedToStartTurbine;
    bool _wasStart;
    bool _fadeAll;

    public void GearUp() => _gearUp = true;

    public void Update(float currentRPM, float redLineRPM, float normalizedClutch)
    {
        if (_fadeAll)
            return;
        if (_gearUp)
        {
            if (_wasStart)
                _switcher.Shift();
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
            _switcher.Start();
            _wasStart = true;
            _preparedToStartTurbine = false;
        }
    }

    /// <summary>The turbo stays silent from now on.</summary>
    /// <param name="duration">Seconds.</param>
    public void FadeAllForever(float duration)
    {
        if (_fadeAll)
            return;
        _fadeAll = true;
        _switcher.FadeAll(duration);
    }

    /// <summary>Carries a running change on by one physics step.</summary>
    public void Step(float deltaTime) => _switcher.Step(deltaTime);

    public void Dispose()
    {
        _fadeAll = true;
        _switcher.Dispose();
    }
}
