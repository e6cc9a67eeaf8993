/*
 * Shows two words one after the other and gives the caller a task that ends with the show.
 * ShowFinishMessage only prepares it: it resets _time, puts up the first word and keeps the open
 * task in _playing. OnUpdate then works out word, size and opacity from _time alone, and completes
 * the task when the time is up. While _playing is null it does nothing.
 */
using System.Numerics;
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
    /// <summary>
    /// Includes the fade: the show lasts 0.55 + 1.5 = 2.05 seconds, and the letters start to fade
    /// at 1.75.
    /// </summary>
    const float SecondWord = 1.5f;
    const float Fade = 0.3f;

    // One unit of the canvas, in half heights of the picture.
    const float UnitSize = 0.0017f;

    static readonly Colour[] _chrome = [Colour.White, Colour.Parse("#F1F4F7"), Colour.Parse("#9DA9B5")];
    static readonly Colour[] _gold = [Colour.White, Colour.Parse("#FFCB2E"), Colour.Parse("#FFA21F")];
    static readonly Colour _night = Colour.Parse("#07090C");

    Text? _messageText;
    TaskCompletionSource? _playing;
    string _secondMessageText = "";
    float _time;

    public override Task ShowFinishMessage(bool isLocalPlayerWin)
    {
        var playing = new TaskCompletionSource();
        // Captures the local task, not the field, so a cancelled token ends the task of its own
        // show even if _playing already holds a later one.
        BeginShow().Register(() => playing.TrySetCanceled());
        _playing = playing;
        _secondMessageText = isLocalPlayerWin ? Win : "LOSE";
        _time = 0;
        _messageText ??= CreateText();
        ShowWord("YOU", _chrome);
        _messageText.Object.ActiveSelf = true;
        return playing.Task;
    }

    protected override void OnUpdate()
    {
        if (_playing is null || _messageText is null)
            return;
        _time += Platform.Clock.DeltaTime;
        var isSecond = _time >= FirstWord;
        if (isSecond)
            ShowWord(_secondMessageText, _secondMessageText == Win ? _gold : _chrome);

        var wordTime = isSecond ? _time - FirstWord : _time;
        // Starts again from 0 with the second word, so both words shrink into place. Halfway
        // through Grow, pop is 0.5, the eased value 0.5 * 1.5 = 0.75 and the scale 1.15.
        var pop = Math.Clamp(wordTime / Grow, 0, 1);
        _messageText.Transform.LocalScale = Vector3.One * float.Lerp(1.6f, 1, pop * (2 - pop));
        _messageText.Alpha = Math.Clamp((FirstWord + SecondWord - _time) / Fade, 0, 1);
        if (_time < FirstWord + SecondWord)
            return;

        _messageText.Object.ActiveSelf = false;
        var playing = _playing;
        // Cleared before the task completes, because code waiting on it may run at once and start
        // another show, whose _playing must survive.
        _playing = null;
        playing.TrySetResult();
    }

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
        text.Effects = [TextEffect.Shadow, TextEffect.Outline(_night, 7)];
        place.ActiveSelf = true;
        return text;
    }
}
