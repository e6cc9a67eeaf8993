using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Services;

namespace Drayline.Core;

/// <summary>
/// Knows where the player stands in the tutorial. The step is worked out anew from what the player owns and has done each time the
/// profile changes, and told to the server when it differs from the stored one.
/// </summary>
public sealed partial class TutorialManager(IProfilesManager profile, IPlayerModelService playerModelService) : IService
{
    /// <summary>Where somebody stands who has nothing left to learn.</summary>
    public const TutorialGlobalStepsEnum LastDevelopedStep = TutorialGlobalStepsEnum.RaceDaily;

    public const TutorialGlobalStepsEnum InitialDeveloperStep = TutorialGlobalStepsEnum.RaceInitial;

    static readonly ILogger _logger = LoggingService.GetLogger<TutorialManager>();

    readonly IPlayerModelService _player = playerModelService;
    readonly IProfilesManager _profilesManager = profile;
    readonly TutorialIterator _tutorialIterator = new(profile, playerModelService);
    readonly Value<TutorialGlobalStepsEnum> _floor = new(InitialDeveloperStep);
    readonly CompositeDisposable _disposable = [];
    CancellationTokenSource _tokenSource = new();

    public ReadOnlyReactiveProperty<TutorialGlobalStepsEnum> CurrentStep { get; private set; } = null!;
    public ReadOnlyReactiveProperty<bool> IsFinished { get; private set; } = null!;

    /// <summary>No step below this one is ever current.</summary>
    public TutorialGlobalStepsEnum FirstDeveloperStep { get => _floor.Value; set => _floor.Value = value; }

    public bool IsTutorialEnabled
    {
        get => FirstDeveloperStep < LastDevelopedStep;
        set
        {
            FirstDeveloperStep = value ? InitialDeveloperStep : LastDevelopedStep;
            if (!value)
                CancelHints();
        }
    }

    /// <summary>The first race of all, in which both trucks are given.</summary>
    public LevelModel InitialRace => _tutorialIterator.InitialRace;

    /// <summary>Cancelled when the hints that are waiting must end.</summary>
    public CancellationToken HintToken => _tokenSource.Token;

    public bool IsStepActive(TutorialGlobalStepsEnum step) => !IsFinished.CurrentValue && CurrentStep.CurrentValue == step;

    public bool IsStepCompleted(TutorialGlobalStepsEnum step) => IsFinished.CurrentValue || step < CurrentStep.CurrentValue;

    public void IncrementStep() => _tutorialIterator.IncrementStep();

    /// <summary>For changes of the player's state that come without a change of the profile.</summary>
    public void ServerProfileAppliedToPlayerModel() => _tutorialIterator.ServerProfileAppliedToPlayerModel();

    /// <summary>The step stays as it is while something is half done, and is worked out anew when the result is disposed.</summary>
    public IDisposable HoldStep() => _tutorialIterator.Hold();

    /// <summary>Lends the player the truck of the first race.</summary>
    public void CreateAndSelectPlayerCar()
    {
        var race = _TutorialElement;
        var truck = CreateTruck(race.PlayerTruck, race.PlayerTruckPrefab);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        truck.ApplyUpgrades(race.PlayerUpgradesData);
        _player.SelectCar(truck, applyToProfile: false);
    }

    public void Initialize()
    {
        CurrentStep = _floor
            .CombineLatest(_tutorialIterator.CurrentStep, static (floor, step) => step > floor ? step : floor)
            .ToReadOnlyReactiveProperty();
        IsFinished = CurrentStep.Select(static step => step >= LastDevelopedStep).ToReadOnlyReactiveProperty();
        _disposable.Add(CurrentStep);
        _disposable.Add(IsFinished);
        _disposable.Add(_player.IsProfileApplied.Where(static isApplied => !isApplied).Subscribe(_ => Reset()));
        _disposable.Add(_player.IsProfileApplied
            .CombineLatest(_profilesManager.IsProfileReceived, CurrentStep, static (isApplied, isReceived, step) => (isApplied && isReceived, step))
            .Where(static state => state.Item1)
            .Subscribe(state => Store(state.step)));
        _disposable.Add(Observable.FromEvent(hint => ShowTutorialWindowCalled += hint, hint => ShowTutorialWindowCalled -= hint)
            .Select(_ => CurrentStep.CurrentValue).DistinctUntilChanged().Where(_ => _profilesManager.IsProfileReceived.CurrentValue)
            .Subscribe(Analytics.Tutorial));
        _tutorialIterator.Subscribe();
        _disposable.Add(PlayerPreferencesSingleton.Instance.TutorialEnabled.Subscribe(isOn =>
        {
            if (isOn != IsTutorialEnabled)
                IsTutorialEnabled = isOn;
        }));
        _disposable.Add(_floor.Skip(1).Subscribe(_ => PlayerPreferencesSingleton.Instance.TutorialEnabled.Value = IsTutorialEnabled));
        EventSystem<RaceFinishLoseGameEvent>.Subscribe(RaceFailed);
    }

    /// <summary>The player has left; the next one begins the first race anew.</summary>
    public void Reset()
    {
        CancelHints();
        _tutorialIterator.Reset();
    }

    public void Dispose()
    {
        EventSystem<RaceFinishLoseGameEvent>.Unsubscribe(RaceFailed);
        _tutorialIterator.Unsubscribe();
        _disposable.Dispose();
        _tokenSource.Cancel();
    }

    /// <summary>Whoever has lost is told in the next run when to shift. The first career race is lost by everybody.</summary>
    void RaceFailed(RaceFinishLoseGameEvent _)
    {
        if (!IsFinished.CurrentValue && CurrentStep.CurrentValue != TutorialGlobalStepsEnum.RaceCareerInvincible
            && _player.SelectedLevelModel.Value is { } level)
            level.IsTutorialGearChangeHelpNeeded = true;
    }

    void Store(TutorialGlobalStepsEnum step)
    {
        if (step == _player.TutorialStep.CurrentValue || _profilesManager.Current is not { } current)
            return;
        current.TutorialStep = (int)step;
        Send(step).RunLogged();
    }

    static async Task Send(TutorialGlobalStepsEnum step)
    {
        await Backend.SetCurrentTutorialStep((int)step);

        // The end of the lessons brings a letter, of which that answer says nothing.
        if (step >= LastDevelopedStep)
            await Backend.QueryMailBox();
    }

    void CancelHints()
    {
        var old = _tokenSource;
        _tokenSource = new();
        old.Cancel();
    }

    static TutorialConfigServerData _TutorialElement =>
        ConfigManager.AdditionalConfig.TutorialElement ?? throw new InvalidDataException("The configuration has no first race.");

    static CarModel CreateTruck(string key, string prefab) =>
        new(key, prefab, ConfigManager.Config.Cars[key], isNew: false, stars: 1);
}
