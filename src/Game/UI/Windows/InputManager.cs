using Velmora.Engine.Input;

namespace Drayline.UI;

/// <summary>Hands the back key to the one who listens.</summary>
public sealed class InputManager : Component
{
    static readonly ILogger _logger = LoggingService.GetLogger<InputManager>();
    static readonly PerHost<IInputManagerListener?> _listener = new();

    public static void SetListener(IInputManagerListener? listener) => _listener.Value = listener;

    /// <summary>For screens that a click anywhere moves on: the keys that do the same.</summary>
    public static Observable<Unit> GoOnPressed =>
        Observable.EveryUpdate().Skip(1).Where(static _ => Platform.Input.WasPressed(Key.Return) || Platform.Input.WasPressed(Key.Space));

    /// <summary>For what goes on by itself: a click anywhere, or a key that leads on or back, ends it.</summary>
    public static Observable<Unit> SkipPressed => GameManager.Instance is { } game
        ? game.ClickStream.Merge(game.CancelStream).AsUnitObservable().Merge(GoOnPressed) : Observable.Empty<Unit>();

    protected override void OnUpdate()
    {
        if (_listener.Value == null || !Platform.Input.WasPressed(Key.Escape) || Platform.Ui.Focus.CloseList())
            return;
        _logger.Log("Input handling by {0}", _listener.Value.GetType());
        _listener.Value.OnBackKey();
    }
}
