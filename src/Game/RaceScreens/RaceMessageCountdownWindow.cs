using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The big numbers before the start. They stand in the world, above the line.</summary>
public sealed class RaceMessageCountdownWindow : Window
{
    Text _countdownNumber = null!;
    Blocks _lamps = null!;
    SceneObject? _canvas3d;

    /// <summary>Metres from the middle of the start line.</summary>
    public float OffsetVertical { get; set; } = 4;
    public float OffsetHorizontal { get; set; }

    /// <summary>Metres a unit, for each metre of half the picture's height at the line: the numbers are as large in every shot.</summary>
    public float Scale { get; set; } = 0.01f;

    public override bool DisableMultiTouchOnShow => false;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    /// <summary>From when it was shown until it is hidden.</summary>
    public override bool StandsInWorld => _canvas3d.Alive() && Transform.Parent == _canvas3d.Transform;

    /// <summary>The pause belongs to the dials below.</summary>
    public override bool OnBackKey() => false;

    protected override void OnActivate()
    {
        base.OnActivate();
        PlaceAboveStartLine();
        Bind(RaceMessagesHelper.CurrentCountDown, ShowNumber);
    }

    protected override void OnDeactivate()
    {
        _countdownNumber.Object.ActiveSelf = false;
        foreach (var animation in Object.GetAllBelow<TweenAnimation>(alsoInactive: true))
        {
            animation.Tween.Pause();
            animation.Tween.Rewind();
        }
        base.OnDeactivate();
    }

    protected override void OnDestroy()
    {
        _canvas3d?.Destroy();
        base.OnDestroy();
    }

    void PlaceAboveStartLine()
    {
        if (RaceSceneController.Instance is not { } race)
            return;
        if (!_canvas3d.Alive())
        {
            _canvas3d = new SceneObject("Canvas3dCounterCountDown", transform: new RectTransform());
            _canvas3d.Add(new Canvas { Space = CanvasSpace.World });
        }
        Transform.SetParent(_canvas3d.Transform);
        _canvas3d.Transform.Position =
            race.GetStartLineWorldPosition() + Vector3.UnitY * OffsetVertical + Vector3.UnitX * OffsetHorizontal;
        Transform.Position = _canvas3d.Transform.Position;
        TurnToCamera();
    }

    protected override void OnLateUpdate() => TurnToCamera();

    /// <summary>The cameras of the start look from every side. The canvas turns, as what lies on it stays flat.</summary>
    void TurnToCamera()
    {
        if (!_canvas3d.Alive() || Platform.Graphics.MainCamera is not { } camera)
            return;
        _canvas3d.Transform.Rotation = camera.Transform.Rotation;
        var lens = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        _canvas3d.Transform.LocalScale = new(Scale * lens * Vector3.Distance(camera.Transform.Position, _canvas3d.Transform.Position));
    }

    void ShowNumber(int value)
    {
        if (value < 0)
            return;
        _countdownNumber.Text = value > 0 ? NumberTexts.Of(value) : Translation.Text("Race/Go");
        (_lamps.Lit, _lamps.LitColour) = (_lamps.Count - value, value > 0 ? "marker" : "zoneGreen");
        _countdownNumber.Object.ActiveSelf = false;
        _countdownNumber.Object.ActiveSelf = true;
        RaceLinks.Audio.PlayEnvironmentSound(
            value > 0 ? SoundsEnum.RaceCountDown321 : SoundsEnum.RaceCountDownGo, volume: 1, loop: false, restart: true);
    }
}
