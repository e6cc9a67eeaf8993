using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Drayline.UI.WorldObjects;
using Velmora.Engine.States;
using Velmora.Helpers;
using Velmora.Maths;
using Curve = Velmora.Maths.Curve;

namespace Drayline.Core;

/// <summary>
/// The race on a track: makes trucks and drivers, moves them in each physics step as the phase demands, decides who has won.
/// The phase itself is set by the race's states.
/// </summary>
public sealed class RaceSceneController : BaseSceneController<RaceSceneController>, IRaceLines
{
    /// <summary>Metres of a race that says nothing else.</summary>
    public const float DefaultTrackDistance = PhysicsConstants.QUARTER_MILE;

    static readonly PerHost<float> _slowDownTimeScaleMultiplier = new(static () => 1);

    // Seconds of race time.
    const float LongestWaitForOther = 20;

    // Seconds from a player's return to the pause in which he finds the race.
    const float ReturnTime = 0.1f;

    static readonly ILogger _logger = LoggingService.GetLogger<RaceSceneController>();
    static readonly PerHost<int> _pauseCounter = new();

    // Set in the scene.
    public CarPathBehaviour _localPlayerCarPathBehaviour = null!;
    public CarPathBehaviour _otherPlayerCarPathBehaviour = null!;
    public Transform _localPlayerSpawnPosition = null!;
    public Transform _otherPlayerSpawnPosition = null!;
    public Transform _startRacePosition = null!;

    /// <summary>Seconds that the opponent waits before it drives up to the line.</summary>
    public float _otherPlayerSpawnDelayTime = 2;

    /// <summary>Time scale of a close finish over the last and the first metres around the line, 0.5 being the line itself.</summary>
    public Curve _slowDownAnimationCurve = new(
        new Keyframe(0, 1), new Keyframe(0.3f, 0.3f), new Keyframe(0.6f, 0.25f), new Keyframe(1, 1));

    /// <summary>Tells who has won, above the line.</summary>
    public AbstractFinishMessageWorldObject? _finishWorldMessage;

    public RaceTrack? _track;

    /// <summary>Runs what the track does by itself, and is told how the race stands.</summary>
    public StateMachineOwner? _graphOwner;

    readonly Value<AnimationStateEnum> _animationState = new(AnimationStateEnum.Preview);
    readonly CompositeDisposable _disposables = [];
    GearChangeLogic? _ratedByEarnings;
    bool _finishMessageShown;
    bool _enableFinishSlowDown;

    // Seconds for which the race is still silent, as its player was elsewhere.
    float _silence;

    /// <summary>Below 1 while a close finish is shown slowly.</summary>
    public static float SlowDownTimeScaleMultiplier
    {
        get => _slowDownTimeScaleMultiplier.Value;
        private set => _slowDownTimeScaleMultiplier.Value = value;
    }

    public static bool IsRacePaused => Platform.Clock.TimeScale <= 0;

    public Value<RaceStatusEnum> RaceStatus { get; } = new(RaceStatusEnum.Preview);

    public AbstractRaceCarController? OtherCarController { get; set; }

    public AbstractRaceCarController? LocalCarController { get; set; }

    public Timer Timer { get; } = new();

    public Earnings Earnings { get; } = new();

    public bool RaceStarted { get; private set; }

    /// <summary>Sideways blur of the picture; 1 at 75 mph.</summary>
    public float MotionBlurIntensity { get; set; }

    public bool IsLocalPlayerWinner =>
        LocalCarController is { IsFinished: true } local
        && (OtherCarController is not { IsFinished: true } other || local.FinishTime <= other.FinishTime);

    /// <summary>The player's name on the race screens.</summary>
    public static string LocalCarDriver =>
        Managers.Profiles?.Current?.Nickname is { Length: > 0 } nickname ? nickname : LocalizationTerms.LocalCarDriver;

    /// <summary>The opponent: another player by nickname, a racer of the career by name.</summary>
    public static string OtherCarDriver
    {
        get
        {
            var name = Instance?.OtherCarController is ReplayCarController
                ? Instance.Level?.TournamentOpponentNick
                : Instance?.Level?.RaceConfigServerData?.Racer is { Length: > 0 } racer ? Translation.Text(ProjectConstants.BossNameTerm(racer)) : null;
            return string.IsNullOrEmpty(name) ? LocalizationTerms.OtherCarDriver : name;
        }
    }

    /// <summary>The race that was loaded. The player may have selected the next one while this one is still to be seen.</summary>
    public LevelModel? Level { get; private set; }

    /// <summary>Stops the race until it is resumed as often as it was paused.</summary>
    /// <param name="pauseRace">False only lowers the sounds.</param>
    public static void PauseRace(bool pauseRace)
    {
        RaceLinks.Audio.FadeRaceSounds(0.5f, pauseRace ? 0.5f : 1);
        if (!pauseRace)
            return;
        if (_pauseCounter.Value == 0)
        {
            RaceLinks.Audio.PauseRaceSounds();
            Platform.Clock.TimeScale = 0;
        }
        _pauseCounter.Value++;
    }

    public static void ResumeRace(bool pauseRace)
    {
        RaceLinks.Audio.FadeRaceSounds(1, 1);
        // A pause that began before this race has nothing to end.
        if (!pauseRace || _pauseCounter.Value == 0 || --_pauseCounter.Value > 0)
            return;
        RaceLinks.Audio.UnPauseRaceSounds();
        Platform.Clock.TimeScale = SlowDownTimeScaleMultiplier;
    }

    public override async Task LoadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(4, out var localStep)
            .AddProgressStep(4, out var otherStep)
            .AddProgressStep(2, out var localPictureStep)
            .AddProgressStep(2, out var otherPictureStep)
            .AddProgressStep(7, out var trackStep)
            .ReportProgress();
        await base.LoadResources(baseStep);

        var level = Level = Managers.Player?.SelectedLevelModel.Value ?? throw new InvalidOperationException("A race needs a selected level.");
        _disposables.Add(RaceStatus.Subscribe(ShowStatus));
        _disposables.Add(RaceStatus.Subscribe(status => _graphOwner?.Set(TrackGraph.RaceStatus, status)));
        var player = level.LevelType is LevelTypeEnum.DailyBattle or LevelTypeEnum.ZorereRadu || level.Player.CarInfo is not null
            ? level.Player
            : Managers.Player.SelectedCarModel.Value;

        if (_track is not null)
            await _track.LayOut(GetTrackDistance(), trackStep);
        var otherView = await CreateTruck<OtherCarRaceCarView>(
            level.Competitor, level.Trailer, _otherPlayerCarPathBehaviour, _otherPlayerSpawnPosition, otherStep);
        var localView = await CreateTruck<LocalPlayerRaceCarView>(
            player, level.Trailer, _localPlayerCarPathBehaviour, _localPlayerSpawnPosition, localStep);
        // Each began when its truck came, so they are painted side by side.
        foreach (var view in (RaceCarView[])[otherView, localView])
            await (view.CarVisuals?.DecalsArePainted() ?? Task.CompletedTask);

        if (Debug.PerformanceTest == PerformanceTestEnum.None)
        {
            OtherCarController = string.IsNullOrEmpty(level.TournamentOpponentId)
                ? new AICarController(otherView, this)
                : new ReplayCarController(otherView, this);
            LocalCarController = new LocalPlayerCarController(localView, this);
        }
        else
        {
            var wins = Debug.PerformanceTest == PerformanceTestEnum.PerformanceTestWin;
            OtherCarController = AbstractPerformanceTestAiCarController.Create(!wins, otherView, this);
            LocalCarController = AbstractPerformanceTestAiCarController.Create(wins, localView, this);
        }
        OtherCarController.StartTimeDelay = _otherPlayerSpawnDelayTime;
        using (ProgressStepHelper.BeginEnd(localPictureStep))
            await localView.GetOrCreateCarEndRacePreviewTexture(localPlayerRightSide: true);
        using (ProgressStepHelper.BeginEnd(otherPictureStep))
            await otherView.GetOrCreateCarEndRacePreviewTexture(localPlayerRightSide: false);
    }

    public override Task UnloadResources(IProgress<float>? progress)
    {
        Unload(OtherCarController);
        Unload(LocalCarController);
        OtherCarController = null;
        LocalCarController = null;
        return base.UnloadResources(progress);
    }

    public void StartRace()
    {
        _enableFinishSlowDown = false;
        var audio = RaceLinks.Audio;
        audio.RaceSoundsVolume = 1;
        audio.RaceSoundsPitch = 1;
        audio.FadeRaceSounds(2, 1);
        // Most levels know only the name of their place.
        var ambient = ConfigManager.Config.Levels.Find(info => info.SceneName == Level?.SceneName)?.AmbientType;
        audio.PlayEnvironmentSound(ambient ?? SoundsEnum.AmbientLoop, 1, loop: true, restart: false);
        SetTimeScale(1);
        Timer.Start();
        _ratedByEarnings = LocalCarController?.CarView.CarPhysics.GearChangeLogic;
        if (_ratedByEarnings is not null)
            _ratedByEarnings.FireGearChangeUpEvent += OnLocalGearUp;
        if (Level is { } level)
            Managers.Player.PlayerStatsModel.LevelStarted(level);
        Object.GetOrAdd<GearLogicEcho>();
        _graphOwner?.Set(TrackGraph.TrackDistance, RaceDistanceHelper.Calculate((int)GetTrackDistance()));
        _graphOwner?.StartMachine();
        RaceStarted = true;
    }

    void OnLocalGearUp(GearChangeRating rating)
    {
        Earnings.ConsiderGearChange(rating);
        if (RaceStatus.Value != RaceStatusEnum.InRace)
            return;
        if (rating <= GearChangeRating.WheelspinLaunch)
            RaceEventsHelper.LocalPlayerLaunch(rating);
        else
            RaceEventsHelper.LocalPlayerGearUp(LocalCarController!.CarView.CarPhysics.GearBox.CurrentGear, rating);
    }

    public void ExitRace()
    {
        if (_ratedByEarnings is not null)
            _ratedByEarnings.FireGearChangeUpEvent -= OnLocalGearUp;
        _ratedByEarnings = null;
        RaceMessagesHelper.StopCountDown();
        RaceLinks.Audio.StopRaceSounds();
        RaceLinks.Audio.RaceSoundsVolume = 0;
        RaceLinks.Audio.RaceSoundsPitch = 1;
        _enableFinishSlowDown = false;
        _pauseCounter.Value = 0;
        SetTimeScale(1);
        RaceStarted = false;
        if (Level is { TournamentId.Length: > 0 } && LocalCarController?.CarView.CarModel?.CarInfo?.baseCarTier is { } tier)
            HomeMenuState.AfterEnter = () => MenuEventHelper.GoToTournamentRace(tier);
        else if (Level?.LevelType == LevelTypeEnum.ZorereRadu && Managers.Player.ZorereRadu.CanRace.CurrentValue)
            HomeMenuState.AfterEnter = MenuEventHelper.ShowStartZorereRadu2021RaceWindow;
    }

    /// <summary>Metres from the start to the finish.</summary>
    public float GetTrackDistance()
    {
        if (Level is not { } level)
            return DefaultTrackDistance;
        if (level.LevelType == LevelTypeEnum.TutorialInitial)
            return ConfigManager.AdditionalConfig.TutorialElement?.Distance ?? DefaultTrackDistance;
        return level.RaceConfigServerData?.Distance ?? DefaultTrackDistance;
    }

    public Vector3 GetStartLineWorldPosition() => Across(0);

    public Vector3 GetFinishLineWorldPosition() => Across(GetTrackDistance());

    /// <summary>Puts both trucks on the line, at rest.</summary>
    public void SetPlayersToStartPosition()
    {
        SetToStart(OtherCarController?.CarView);
        SetToStart(LocalCarController?.CarView);
    }

    /// <summary>Shows who has won. The result follows when the message is over and both trucks are through.</summary>
    public async void ShowFinishMessage(bool isLocalPlayerWin)
    {
        try
        {
            if (_finishWorldMessage is not null)
                await _finishWorldMessage.ShowFinishMessage(isLocalPlayerWin);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            _logger.LogException(error);
        }
        // Whatever became of the message, the race must go on to its result.
        _finishMessageShown = true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _pauseCounter.Value = 0;
        SlowDownTimeScaleMultiplier = 1;
        Platform.Application.FocusChanged += OnFocusChanged;
        Platform.Application.Paused += OnPaused;
        var qualityLevel = Visuals.QualityManager.Current?.QualityLevel ?? Observable.Return(int.MaxValue);
        _disposables.Add(qualityLevel.Subscribe(level => _graphOwner?.Set(TrackGraph.QualityLevel, level)));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Platform.Application.FocusChanged -= OnFocusChanged;
        Platform.Application.Paused -= OnPaused;
        _disposables.Dispose();
    }

    protected override void OnUpdate()
    {
        var scale = Platform.Clock.TimeScale;
        Platform.Graphics.MotionBlur.Intensity = MotionBlurIntensity;
        _silence = Platform.Loop.IsHeld ? ReturnTime : _silence - Platform.Clock.UnscaledDeltaTime;
        // Slowed time sounds lower and duller.
        var isStill = MathF.Abs(scale) < 0.01f || _silence > 0;
        RaceLinks.Audio.RaceSoundsVolume = isStill ? 0 : 0.5f * scale + 0.5f;
        RaceLinks.Audio.RaceSoundsPitch = isStill ? 0 : 0.8f * scale + 0.2f;
    }

    protected override void OnPhysicsStep()
    {
        if (IsRacePaused || !RaceStarted || OtherCarController is not { } other || LocalCarController is not { } local)
            return;

        var deltaTime = Platform.Clock.PhysicsStep;
        switch (RaceStatus.Value)
        {
            case RaceStatusEnum.Preview:
                other.UpdatePreviewPhysics(deltaTime);
                local.UpdatePreviewPhysics(deltaTime);
                break;
            case RaceStatusEnum.PreCountDown:
                other.UpdatePreCountDownPreviewPhysics(deltaTime);
                local.UpdatePreCountDownPreviewPhysics(deltaTime);
                break;
            case RaceStatusEnum.CountDown:
                var countDown = RaceMessagesHelper.CurrentCountDown.CurrentValue;
                other.UpdateCountDownPreviewPhysics(deltaTime, countDown);
                local.UpdateCountDownPreviewPhysics(deltaTime, countDown);
                break;
            case RaceStatusEnum.InRace or RaceStatusEnum.EndRace:
                Timer.Update(deltaTime);
                Drive(other, deltaTime);
                Drive(local, deltaTime);
                break;
            default:
                return;
        }

        _CheckFinish(other);
        if (_CheckFinish(local))
            TellResult();
        GiveUpOn(other, local);
        if (_finishMessageShown && other.IsFinished && local.IsFinished)
        {
            _finishMessageShown = false;
            RaceEventsHelper.Aftermath();
        }
        UpdateSlowDown(other, local);
    }

    static void Drive(AbstractRaceCarController driver, float deltaTime)
    {
        if (driver.IsFinished)
            driver.UpdateAfterFinishPhysics(deltaTime);
        else
            driver.UpdateRacePhysics(deltaTime);
    }

    static void Unload(AbstractRaceCarController? driver)
    {
        if (driver is null)
            return;
        driver.CarView.TrailerView?.Object.Destroy();
        driver.CarView.Object.Destroy();
        (driver as IDisposable)?.Dispose();
    }

    static void SetTimeScale(float scale)
    {
        SlowDownTimeScaleMultiplier = scale;
        Platform.Clock.TimeScale = scale;
        // As many steps a second as ever, each covering less of the race.
        Platform.Clock.PhysicsStep = ProjectConstants.FixedDeltaTime * scale;
    }

    async Task<T> CreateTruck<T>(
        CarModel? model, CarModel? trailer, CarPathBehaviour path, Transform spawn, IProgress<float> progress)
        where T : RaceCarView, new()
    {
        TrailerRaceCarView? trailerView = null;
        if (trailer is not null)
        {
            trailerView = CreateView<TrailerRaceCarView>();
            await trailerView.SetCarModelAsync(trailer);
        }

        var view = CreateView<T>();
        await view.SetCarModelAsync(model, progress);
        view.AttachTrailer(trailerView);
        view.SetCarPath(path.CarPath);
        view.SetCarPathPosition(path.CarPath.GetPosition(spawn.Position));
        _disposables.Add(_animationState.Subscribe(view.SetAnimationState));
        view.ResetPhysics();
        return view;
    }

    T CreateView<T>() where T : RaceCarView, new()
    {
        var truck = new SceneObject(typeof(T).Name, Transform, active: false);
        truck.Add<CarSounds>();
        var view = truck.Add<T>();
        truck.ActiveSelf = true;
        return view;
    }

    void ShowStatus(RaceStatusEnum status) => _animationState.Value = status switch
    {
        RaceStatusEnum.Preview => AnimationStateEnum.Preview,
        RaceStatusEnum.PreCountDown => AnimationStateEnum.PreCountDown,
        RaceStatusEnum.CountDown => AnimationStateEnum.CountDown,
        RaceStatusEnum.InRace => AnimationStateEnum.InRace,
        RaceStatusEnum.EndRace or RaceStatusEnum.Exit => AnimationStateEnum.EndRace,
        _ => _animationState.Value,
    };

    // The middle of both lanes, metres behind the start.
    Vector3 Across(float distance)
    {
        var start = _startRacePosition.Position;
        return (On(_localPlayerCarPathBehaviour.CarPath) + On(_otherPlayerCarPathBehaviour.CarPath)) / 2;

        Vector3 On(ICarPath lane) => lane.GetPoint(lane.GetPosition(start) + distance);
    }

    void SetToStart(RaceCarView? view)
    {
        if (view is null)
            return;
        view.SetCarForwardToPathPosition(view.GetCarPath().GetPosition(_startRacePosition.Position));
        view.SetOrthoMovementCurve(_GenerateRandomOrthoMovementCurve(RoomToWeave(view)));
        view.ResetPhysics();
    }

    // Metres from the truck's side to the middle of the road: any further, and it could drive through the other one.
    static float RoomToWeave(RaceCarView view) =>
        Math.Clamp(RaceTrack.LaneDistance / 2 - Math.Max(view.LocalBounds.Max.X, -view.LocalBounds.Min.X), 0, 1);

    // Trucks weave a little on their way, and are straight again at the finish. Metres.
    Curve _GenerateRandomOrthoMovementCurve(float room)
    {
        const float calm = 75;
        // The races of a performance test must all be the same.
        var random = LocalCarController is AbstractPerformanceTestAiCarController ? new Random(1) : Random.Shared;
        var length = GetTrackDistance();
        var side = random.Next(2) == 0 ? -1 : 1;
        List<Keyframe> keys = [new(0, 0)];
        for (var at = calm + 50 * random.NextSingle(); at < length - calm; at += calm + 50 * random.NextSingle())
        {
            keys.Add(new Keyframe(at, side * room * float.Lerp(0.85f, 1, random.NextSingle())));
            side = -side;
        }
        keys.Add(new Keyframe(length, 0));
        return new Curve([.. keys]);
    }

    bool _CheckFinish(AbstractRaceCarController driver)
    {
        if (driver.IsFinished || driver.GetDistanceToFinishLine() is var distance && distance > 0)
            return false;
        // Takes off what the truck has driven behind the line since it crossed it.
        var speed = driver.CarView.CarPhysics.SpeedMS;
        driver.IsFinished = true;
        driver.FinishTime = speed > 0 ? Timer.TimeMs + distance / speed : Timer.TimeMs;
        return true;
    }

    // An opponent that is stuck must not keep the player from the result.
    void GiveUpOn(AbstractRaceCarController other, AbstractRaceCarController local)
    {
        if (!local.IsFinished || other.IsFinished || Timer.TimeMs < local.FinishTime + LongestWaitForOther)
            return;
        other.IsFinished = true;
        other.FinishTime = float.PositiveInfinity;
        _logger.LogWarning("The opponent has not finished {0} s after the player", LongestWaitForOther);
    }

    void TellResult()
    {
        if (IsLocalPlayerWinner)
        {
            RaceEventsHelper.Win();
            RaceLinks.Audio.PlayUiSound(SoundsEnum.RaceFinishWin, 1);
        }
        else
        {
            RaceEventsHelper.Lose();
            RaceLinks.Audio.PlayUiSound(SoundsEnum.RaceFinishLose, 1);
        }
        RaceLinks.Audio.PlayMusic(MusicsEnum.Menu, fadeInDuration: 1, fadeOutDuration: 5);
    }

    void UpdateSlowDown(AbstractRaceCarController other, AbstractRaceCarController local)
    {
        const float near = ProjectConstants.SlowDownStartDistance;
        var distance = local.GetDistanceToFinishLine();
        var gap = MathF.Abs(other.CarView.GetCarPosition().X - local.CarView.GetCarPosition().X);
        _enableFinishSlowDown |= gap <= near && distance <= near;
        if (!_enableFinishSlowDown)
            return;
        var place = (Math.Clamp(distance / -near, -1, 1) + 1) / 2;
        SetTimeScale(MathF.Max(_slowDownAnimationCurve.Evaluate(place), 0.00001f));
    }

    void OnPaused(bool isMinimised) => OnFocusChanged(!isMinimised);

    void OnFocusChanged(bool hasFocus)
    {
        // The player comes back to a race that waits.
        if (hasFocus && !IsRacePaused && !RaceLinks.Tutorial.IsTutorialWindowShowing
            && RaceStatus.Value is RaceStatusEnum.CountDown or RaceStatusEnum.InRace)
            RaceEventsHelper.Pause();
    }
}
