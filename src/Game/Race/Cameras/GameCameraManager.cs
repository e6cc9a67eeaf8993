using Drayline.Core.Events;
using Drayline.Events;

namespace Drayline.Core;

public enum GameCameraType
{
    Preview1,
    StartDefault,
    InRace,
    Finish,
}

/// <summary>The cameras of a race. Its phases choose among them.</summary>
public sealed class GameCameraManager : AbstractCameraManager<GameCameraManager>
{
    static readonly ILogger _logger = LoggingService.GetLogger<GameCameraManager>();

    PreviewGameCamera? _preview1Camera;
    StartGameCamera? _startCamera;
    InRaceGameCamera? _inRaceCamera;
    FinishGameCamera? _finishCamera;

    /// <summary>Changes the camera; a race without cameras goes on blind.</summary>
    public static void SetCameraType(GameCameraType type) => Instance?.Choose(type);

    protected override void OnEnable() => EventSystem<RaceCountDownGameEvent>.Subscribe(OnCountDown);

    protected override void OnDisable() => EventSystem<RaceCountDownGameEvent>.Unsubscribe(OnCountDown);

    void Choose(GameCameraType type)
    {
        if (RaceSceneController.Instance is not { LocalCarController: { } local, OtherCarController: { } other } race)
            return;
        _logger.Log("Setting camera to '{0}'", type);
        // A new race has new trucks, and with them a new scene and a new manager.
        CurrentCamera = type switch
        {
            GameCameraType.Preview1 => _preview1Camera ??= new PreviewGameCamera(race, RaceEventsHelper.PreCountdown),
            GameCameraType.StartDefault => _startCamera ??= new StartGameCamera(race, local.CarView, other.CarView),
            GameCameraType.InRace => _inRaceCamera ??= new InRaceGameCamera(race, local.CarView, other.CarView),
            GameCameraType.Finish => _finishCamera ??= new FinishGameCamera(race, local.CarView, other.CarView),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        };
        // Also when the drive-up was skipped.
        if (type == GameCameraType.StartDefault)
            RaceEventsHelper.PreCountdown();
    }

    void OnCountDown(RaceCountDownGameEvent gameEvent) => _startCamera?.ShowSecond(gameEvent.RemainSeconds);
}
