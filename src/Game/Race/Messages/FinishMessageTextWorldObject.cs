using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI.WorldObjects;

/// <summary>Big letters above the finish: "YOU", then "WIN" or "LOSE". They follow game time, slow motion included.</summary>
public sealed class FinishMessageTextWorldObject : AbstractFinishMessageWorldObject
{
    // Seconds of the show.
    const float FirstWord = 0.55f;
    const float Grow = 0.18f;
    const float SecondWord = 1.5f;
    const float Fade = 0.3f;

    // Metres for one unit of the canvas.
    const float UnitSize = 0.012f;

    // Before the line, so that no gate stands in front of it; metres.
    static readonly Vector3 place = new(-7, 5.2f, 0);

    Text? _messageText;
    TaskCompletionSource? _playing;
    string _secondMessageText = "";
    float _time;

    public override Task ShowFinishMessage(bool isLocalPlayerWin)
    {
        _playing?.TrySetCanceled();
        _playing = new TaskCompletionSource();
        _secondMessageText = isLocalPlayerWin ? "WIN" : "LOSE";
        _time = 0;
        _messageText ??= CreateText();
        _messageText.Text = "YOU";
        _messageText.Object.ActiveSelf = true;
        if (RaceSceneController.Instance is { } race)
            Transform.Position = race.GetFinishLineWorldPosition() + place;
        // Read by those who come up the track.
        Transform.Rotation = Quaternion.CreateFromYawPitchRoll(MathF.PI / 2, 0, 0);
        return _playing.Task;
    }

    protected override void OnUpdate()
    {
        if (_playing is null || _messageText is null)
            return;
        _time += Platform.Clock.DeltaTime;
        var isSecond = _time >= FirstWord;
        if (isSecond)
            _messageText.Text = _secondMessageText;

        var wordTime = isSecond ? _time - FirstWord : _time;
        var pop = Math.Clamp(wordTime / Grow, 0, 1);
        _messageText.Transform.LocalScale = Vector3.One * float.Lerp(1.6f, 1, pop * (2 - pop));
        _messageText.Alpha = Math.Clamp((FirstWord + SecondWord - _time) / Fade, 0, 1);
        if (_time < FirstWord + SecondWord)
            return;

        _messageText.Object.ActiveSelf = false;
        var playing = _playing;
        _playing = null;
        playing.TrySetResult();
    }

    protected override void OnDestroy() => _playing?.TrySetCanceled();

    Text CreateText()
    {
        var place = new SceneObject("FinishMessage", Transform, active: false, new RectTransform());
        place.Add(new Canvas { Space = CanvasSpace.World });
        place.Transform.LocalScale = Vector3.One * UnitSize;
        var text = new SceneObject("Text", place.Transform, active: true, new RectTransform { SizeDelta = new Vector2(1400, 400) })
            .Add<Text>();
        text.Style = "title";
        text.Size = 300;
        text.Align = Align.Centre;
        text.Wraps = false;
        text.CatchesPointer = false;
        place.ActiveSelf = true;
        return text;
    }
}
