using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.WorldObjects;

/// <summary>Big letters that rise at the finish and ride along above the trucks: "YOU", then "WIN" or "LOSE". They follow game time, slow motion included.</summary>
public sealed class FinishMessageTextWorldObject : AbstractFinishMessageWorldObject
{
    const string Win = "WIN";

    // Seconds of the show.
    const float FirstWord = 0.55f;
    const float Grow = 0.18f;
    const float SecondWord = 1.5f;
    const float Fade = 0.3f;

    // Metres before the camera; the size of one unit of the canvas and the place above the middle, in half heights of the picture.
    const float Distance = 2;
    const float UnitSize = 0.0017f;
    const float Height = 0.7f;

    static readonly Colour[] chrome = [Colour.White, Colour.Parse("#F1F4F7"), Colour.Parse("#9DA9B5")];
    static readonly Colour[] gold = [Colour.White, Colour.Parse("#FFCB2E"), Colour.Parse("#FFA21F")];
    static readonly Colour night = Colour.Parse("#07090C");

    Text? _messageText;
    TaskCompletionSource? _playing;
    IDisposable? _riding;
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
        RaceLinks.Audio.PlayUiSound(SoundsEnum.RaceFinishAnimation, 1);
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

    // After the camera has moved.
    void RideAlong()
    {
        if (_playing is null || Platform.Graphics.MainCamera is not { } camera)
            return;
        var halfHeight = Distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        var eye = camera.Transform;
        Transform.Position = eye.Position + Vector3.Transform(new(0, Height * halfHeight, Distance), eye.Rotation);
        Transform.Rotation = eye.Rotation;
        Transform.LocalScale = Vector3.One * halfHeight;
    }

    protected override void OnEnable() => _riding = Platform.Loop.Add(Phase.Layout, RideAlong);

    protected override void OnDisable() => _riding?.Dispose();

    protected override void OnDestroy() => _playing?.TrySetCanceled();

    void ShowWord(string word, Colour[] colours)
    {
        _messageText!.Text = word;
        _messageText.Gradient = colours;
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
        text.Effects = [TextEffect.Shadow, TextEffect.Outline(night, 7)];
        place.ActiveSelf = true;
        return text;
    }
}
