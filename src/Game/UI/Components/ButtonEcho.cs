using System.Globalization;
using System.Numerics;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Core;

/// <summary>
/// Tells the log where its button is and when it can be pressed, so that a program outside can play. The lines are read by
/// machines: their form is fixed.
/// </summary>
public sealed class ButtonEcho : Component
{
    /// <summary>Seconds of real time; a button that flickers within them is not reported.</summary>
    const double Window = 2;

    static readonly ILogger _logger = LoggingService.GetLogger<ButtonEcho>();

    UIButton _button = null!;
    IDisposable? _subscriber, _mover;
    bool _active;
    string? _label;

    /// <summary>The part to press, of a button that cannot be pressed in its middle.</summary>
    public RectTransform? CustomContent { get; set; }

    RectTransform Content => CustomContent ?? _button.RectTransform;

    public static ButtonEcho Create(UIButton button)
    {
        var echo = new ButtonEcho { _button = button };
        var target = new SceneObject(button.Object.Name, button.Transform, active: false, new RectTransform { IgnoresLayout = true });
        target.Add(echo);
        target.ActiveSelf = true;
        return echo;
    }

    protected override void OnEnable()
    {
        _subscriber = Observable.EveryValueChanged(_button, static button => button.IsInteractable)
            .Chunk(TimeSpan.FromSeconds(Window), Platform.Clock.RealTime)
            .Where(static states => states.Length > 0)
            .Select(static states => states[^1])
            .DistinctUntilChanged()
            .Subscribe(isInteractable =>
            {
                if (isInteractable)
                    PrintPosition();
                else
                    PrintEnd();
            });

        // On a map that scrolls the place of before leads nowhere.
        _mover = Observable.EveryValueChanged(this, static echo => echo.Place())
            .Skip(1)
            .Chunk(TimeSpan.FromSeconds(Window), Platform.Clock.RealTime)
            .Where(static places => places.Length > 0)
            .Subscribe(_ => PrintMoved());
    }

    protected override void OnDisable()
    {
        _subscriber?.Dispose();
        _mover?.Dispose();
        PrintEnd();
    }

    /// <summary>In hundredths of the screen, so that a button that only trembles stands still.</summary>
    (int X, int Y) Place()
    {
        var middle = ToScreen(Content.Rect.Centre) / Platform.Device.ScreenSize * 100;
        return ((int)MathF.Round(middle.X), (int)MathF.Round(middle.Y));
    }

    void PrintMoved()
    {
        if (!_active)
            return;
        _active = false;
        PrintPosition();
    }

    string Label => _label ??= _button.Text is { Length: > 0 } text ? text : "<NULL>";

    void PrintPosition()
    {
        if (_active)
            return;
        _active = true;
        var screen = Platform.Device.ScreenSize;
        var rect = Content.Rect;
        var low = ToScreen(new Vector2(rect.X, rect.Y)) / screen;
        var high = ToScreen(new Vector2(rect.X + rect.Width, rect.Y + rect.Height)) / screen;
        _logger.LogForced($"ButtonActivate: label:{Label} path:{_button.Object.Name} anchor_nativescreen: "
            + $"center:{Text((low + high) / 2)} extents:{Text((high - low) / 2)}");
    }

    void PrintEnd()
    {
        if (!_active)
            return;
        _active = false;
        _logger.LogForced($"ButtonDeactivate: label:{Label} path:{_button.Object.Name}");
    }

    Vector2 ToScreen(Vector2 local)
    {
        var point = Content.ToWorld(new Vector3(local, 0));
        return new(point.X, point.Y);
    }

    static string Text(Vector2 value) => string.Create(CultureInfo.InvariantCulture, $"({value.X:0.000}, {value.Y:0.000})");
}
