using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// A particle effect in two versions, one for the day and one for the night. Its rate is the product of what the truck and the
/// quality settings ask for.
/// </summary>
public sealed class ParticleSystemDayNightSwitcher : Component
{
    float _emissionFactor = 1;
    float _qualityManagerEmissionFactor = 1;
    float? _dayRate, _nightRate;
    IDisposable? _quality;

    /// <summary>May be the same.</summary>
    public ParticleSystem? DayParticleSystem { get; set; }
    public ParticleSystem? NightParticleSystem { get; set; }

    public float EmissionFactor => _emissionFactor * _qualityManagerEmissionFactor;

    /// <summary>Shows the version for that time; its rate stays as it was when it was shown last.</summary>
    public bool IsNight
    {
        set
        {
            if (DayParticleSystem == NightParticleSystem)
            {
                if (DayParticleSystem != null)
                    DayParticleSystem.Object.ActiveSelf = true;
                return;
            }
            if (DayParticleSystem != null)
                DayParticleSystem.Object.ActiveSelf = !value;
            if (NightParticleSystem != null)
                NightParticleSystem.Object.ActiveSelf = value;
        }
    }

    protected override void OnWake()
    {
        _quality = QualityManager.Current?.ParticlesRateOverTimeMultiplier.Subscribe(factor =>
        {
            _qualityManagerEmissionFactor = factor;
            _UpdateRateOverTimeMultiplier();
        });
    }

    protected override void OnDestroy() => _quality?.Dispose();

    public void SetEmissionFactor(float emissionFactor)
    {
        _emissionFactor = emissionFactor;
        _UpdateRateOverTimeMultiplier();
    }

    public void SetActive(bool active) => Object.ActiveSelf = active;

    /// <summary>Starts anew, as if it had run for so many seconds; soon, not within the call.</summary>
    public void ResetParticleSystem(float preSimulateTime)
    {
        Restart(DayParticleSystem);
        if (NightParticleSystem != DayParticleSystem)
            Restart(NightParticleSystem);

        void Restart(ParticleSystem? system)
        {
            if (system is not { Object.IsActive: true })
                return;
            Platform.Loop.Post(() =>
            {
                if (!system.Alive())
                    return;
                system.Clear();
                system.Simulate(preSimulateTime);
            });
        }
    }

    void _UpdateRateOverTimeMultiplier()
    {
        // The rates of the template, before any factor.
        _dayRate ??= DayParticleSystem?.Rate;
        _nightRate ??= NightParticleSystem?.Rate;
        if (DayParticleSystem is { Object.ActiveSelf: true })
            DayParticleSystem.Rate = _dayRate!.Value * EmissionFactor;
        if (NightParticleSystem is { Object.ActiveSelf: true } && NightParticleSystem != DayParticleSystem)
            NightParticleSystem.Rate = _nightRate!.Value * EmissionFactor;
    }
}
