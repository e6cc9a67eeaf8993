using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.WorldObjects;

/// <summary>Big letters above the finish: "YOU", then "WIN" or "LOSE". They follow game time, slow motion included.</summary>
public sealed class FinishMessageTextWorldObject : AbstractFinishMessageWorldObject
{
    const string Win = "WIN";

    // Seconds of the show.
    const float FirstWord = 0.55f;
    const float Grow = 0.18f;
    const float SecondWord = 1.5f;
    const float Fade = 0.3f;

    // Metres for one unit of the canvas.
    const float UnitSize = 0.018f;

    // Above the gate and before it, in the middle of what the finish camera sees; metres from the line.
    static readonly Vector3 place = new(-7, 10.2f, -2.2f);

    static readonly Colour chrome = Colour.Parse("#F1F4F7");
    static readonly Colour gold = Colour.Parse("#FFCB2E");
    static readonly Colour night = Colour.Parse("#07090C");

    Text? _messageText;
    TaskCompletionSource? _playing;
    string _secondMessageText = "";
    float _time;

    public override Task ShowFinishMessage(bool isLocalPlayerWin)
    {
        _playing?.TrySetCanceled();
        _playing = new TaskCompletionSource();
        _secondMessageText = isLocalPlayerWin ? Win : "LOSE";
        _time = 0;
        _messageText ??= CreateText();
        ShowWord("YOU", chrome);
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
            ShowWord(_secondMessageText, _secondMessageText == Win ? gold : chrome);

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

    void ShowWord(string word, Colour colour)
    {
        _messageText!.Text = word;
        _messageText.Colour = colour;
    }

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
        text.Effects = [TextEffect.Outline(night, 14), TextEffect.Shadow];
        place.ActiveSelf = true;
        return text;
    }
}
