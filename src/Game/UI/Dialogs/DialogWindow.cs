/*
 * Plays one talk at a time as a chain of waits. ShowDialog keeps the data, opens the window and
 * returns a task; OnActivate builds the balloons and starts Play, which slides portraits and shows
 * the lines in order. A tap or key cancels _lineSkipping, which the waits watch, and Play makes a
 * new source before the next line. Once all lines are shown, IsDialogAnimationFinished makes
 * OnBackKey end the talk instead. EndDialog completes the caller's task, also when the window is
 * deactivated early.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.UI.Dialogs;
using Velmora.Engine.Input;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// Plays a talk line by line: the player's side from the left, the opponent from the right. A tap or a key completes the line;
/// after the last one, and once the prompt has come up, another ends the talk.
/// </summary>
public class DialogWindow : Window, IPointerClick
{
    const float ANIM_CHAR_HALF_TRAVEL_TIME = 0.3f;
    const float NodTime = 1.2f;
    const double PauseBetweenLines = 0.5;

    // The prompt comes up, rests and begins anew.
    const float PromptTime = 0.4f, PromptRest = 2;

    /// <summary>White letters can be read on every tier's colour when it is so much darker.</summary>
    const float TierShade = 0.18f;

    /// <summary>Units by which the portraits leave the screen.</summary>
    const float Outside = 960;

    RectTransform _dialogContains = null!;
    Portrait _leftChar = null!, _rightChar = null!;
    Graphic _leftBorder = null!, _rightBorder = null!;
    ScrollRect? _scroll = null;
    UIButton? _tapToContinue = null;
    SceneObject? _showOnFinish = null;

    DialogMessageElement[] _messageElements = [];
    DialogData? _dialogData;
    IReadOnlyDictionary<string, string>? _textParamsNamed;
    CancellationTokenSource _lineSkipping = new();
    TaskCompletionSource? _completionSource;
    /// <summary>
    /// Counts activations. Play compares the number it was started with, so that a run left from an
    /// earlier showing stops.
    /// </summary>
    int _talk;
    /// <summary>
    /// _typedLines adds up the parts of lines that were typed before a skip: two read in full and
    /// one cut at half make 2.5.
    /// </summary>
    float _openedAt, _typedLines, _promptedAt;
    Tween? _prompt;
    bool _isReported;

    public override WindowPriority Priority { get; set; } = WindowPriority.Dialogs;

    /// <summary>All lines have been shown.</summary>
    protected bool IsDialogAnimationFinished { get; private set; }

    /// <summary>A click on a message above it is not meant for the talk.</summary>
    bool IsOnTop => _manager.LastWindow.CurrentValue == this;

    /// <returns>Ends with the talk. The caller hides the window.</returns>
    public Task ShowDialog(
        DialogData? dialog, IReadOnlyDictionary<string, string>? textParamsNamed = null, WindowPriority? priority = null)
    {
        // The source is set from here until EndDialog, so a second talk cannot displace the one
        // that a caller still awaits.
        if (_completionSource != null)
            throw new InvalidOperationException("Multi run Dialog not allowed");
        // Without data no window opens, and the caller goes on at once.
        if (dialog == null)
        {
            Logger.LogWarning("Dialog data is Empty");
            return Task.CompletedTask;
        }
        // A cancelled source cannot be used again, and OnDeactivate has cancelled the last one.
        _lineSkipping = new();
        var completion = _completionSource = new();
        IsDialogAnimationFinished = false;
        (_dialogData, _textParamsNamed) = (dialog, textParamsNamed);
        // Comes after the assignments, because activation reads the data and the token source.
        _manager.Show(this, priority ?? WindowPriority.Dialogs);
        return completion.Task;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        // Clicks from the stream count only while lines come. Afterwards OnPointerClick and the
        // prompt's button take over.
        GameManager.Instance?.ClickStream.Where(_ => IsOnTop && !IsDialogAnimationFinished).Subscribe(_ => OnBackKey()).AddTo(ActivateDisposables);
        if (_showOnFinish != null)
            _showOnFinish.ActiveSelf = false;
        if (_tapToContinue != null)
            _tapToContinue.Object.ActiveSelf = false;
        // Off until Play has shown the last line; until then ShowLine moves the view.
        if (_scroll != null)
            _scroll.Enabled = false;
        (_openedAt, _typedLines, _isReported) = (Platform.Clock.UnscaledTime, 0, false);
        PrepareLines();
        Play(++_talk).RunLogged();
    }

    protected override void OnDeactivate()
    {
        // Wakes the waits in Play, which then finds the window gone and stops.
        _lineSkipping.Cancel();
        // The next prompt takes its starting opacity and scale from the button as it stands, so
        // they are put back before the tween is dropped.
        _prompt?.Rewind();
        _prompt?.Kill();
        // Whoever still waits goes on: the window is gone.
        EndDialog();
        base.OnDeactivate();
    }

    protected override void OnUpdate()
    {
        if (IsOnTop && (Platform.Input.WasPressed(Key.Return) || Platform.Input.WasPressed(Key.Space)))
            OnBackKey();
    }

    /// <summary>While lines come: completes the present one. Afterwards: ends the talk.</summary>
    public override bool OnBackKey()
    {
        if (!IsDialogAnimationFinished)
            _lineSkipping.Cancel();
        else
        {
            SendAnalytics();
            EndDialog();
        }
        return true;
    }

    /// <summary>"Click to continue" means anywhere, but not the click that has completed the last line, nor a pull at long lines.</summary>
    public void OnPointerClick(PointerData pointer)
    {
        // The press itself must come later than the prompt's rise: with the prompt at 10.0, a
        // press at 10.3 is ignored and one at 10.5 counts.
        if (IsDialogAnimationFinished && _tapToContinue != null && !pointer.IsDragging && pointer.PressTime > _promptedAt + PromptTime)
            OnBackKey();
    }

    protected virtual void OnDialogAnimationFinished()
    {
        if (_showOnFinish != null)
            _showOnFinish.ActiveSelf = true;
        if (_tapToContinue == null)
            return;
        _tapToContinue.Object.ActiveSelf = true;
        _promptedAt = Platform.Clock.UnscaledTime;
        OnClick(_tapToContinue, () => OnBackKey());
        var (group, place) = (_tapToContinue.Group!, _tapToContinue.Transform);
        // Opacity and scale rise together, so one round lasts 0.4 + 2 = 2.4 seconds.
        _prompt = new Sequence()
            .Append(group.FadeTo(1, PromptTime).From(group.Alpha).With(Ease.InQuint))
            .Join(place.ScaleTo(1, PromptTime).From(place.LocalScale).With(Ease.OutCubic))
            .Wait(PromptRest).Loop().Of(_tapToContinue).InRealTime();
    }

    /// <summary>What the texts may call the player by.</summary>
    protected static Dictionary<string, string> GetDefaultDialogParams() => new()
    {
        ["player_nick"] = Managers.Profiles?.Current?.Nickname is { Length: > 0 } nickname
            ? TextMeshStyles.Plain(nickname)
            : Translation.Text("Talk/Nameless"),
    };

    /// <summary>Reports how much of the talk was read; once each time it is shown.</summary>
    protected void SendAnalytics()
    {
        // A talk without an Id is not reported.
        if (_isReported || _dialogData is not { Id: { } id } dialog)
            return;
        _isReported = true;
        var shown = PlayerPreferencesSingleton.Instance.ShownDialogs;
        // Must be asked before the id is added below, or no talk would count as a first one.
        var isFirst = !shown.Contains(id);
        // Max keeps a talk without lines from dividing by zero; 2.5 lines typed out of 5 give 0.5.
        Analytics.DialogShow(id, _typedLines / Math.Max(1, dialog.Dialogs.Count), Platform.Clock.UnscaledTime - _openedAt, isFirst);
        if (isFirst)
            shown.Add(id);
    }

    protected void EndDialog()
    {
        // The field is emptied before the task completes, because the waiting caller may go on at
        // once and ShowDialog refuses a new talk while it is set. A second call finds null and
        // does nothing, as when the back key ends the talk and the window is then deactivated.
        var completion = _completionSource;
        _completionSource = null;
        completion?.TrySetResult();
    }

    void PrepareLines()
    {
        var lines = _dialogData?.Dialogs ?? [];
        _messageElements = CollectionInstantiator.Update<DialogMessageElement, DialogElement>(_dialogContains, lines, (element, line) =>
        {
            element.SetupMessage(BalloonColour(line), line.NickTerm, line.TextTerm, line.IsOwner, _textParamsNamed);
            // Changes only the opacity, so the balloon stays active and can be laid out and
            // scrolled to before its turn.
            element.IsHide = true;
        });
        // Each side begins with its first speaker; a side that has no line gets null, which hides
        // its portrait.
        ShowPortrait(_leftChar, lines.Find(static line => line.IsOwner));
        ShowPortrait(_rightChar, lines.Find(static line => !line.IsOwner));
        // The places of the new balloons have to be settled before the view scrolls to one.
        LayoutQueue.Force(_dialogContains);
        if (_messageElements.Length > 0)
            _scroll?.Show((RectTransform)_messageElements[0].Transform);
    }

    async Task Play(int talk)
    {
        await Watch([.. Object.GetAllBelow<TweenAnimation>().Select(static opening => opening.Tween)]);
        // These hold the line whose speaker each portrait shows now, and move on with each change.
        DialogElement? left = _dialogData!.Dialogs.Find(static line => line.IsOwner), right = _dialogData.Dialogs.Find(static line => !line.IsOwner);
        for (var i = 0; i < _messageElements.Length && IsShowing && talk == _talk; i++)
        {
            // A tap completes only the line that it falls on.
            if (_lineSkipping.IsCancellationRequested)
                _lineSkipping = new();
            var line = _dialogData.Dialogs[i];
            // The portrait slides out and back only when the nick differs from the one shown, so
            // two lines in a row by one speaker leave it in place.
            if (line.IsOwner && left?.NickTerm != line.NickTerm)
                await Change(_leftChar, -Outside, left = line);
            else if (!line.IsOwner && right?.NickTerm != line.NickTerm)
                await Change(_rightChar, Outside, right = line);
            // The window may have closed, or opened for another talk, while the portrait was
            // moving.
            if (!IsShowing || talk != _talk)
                return;
            (line.IsOwner ? _leftChar : _rightChar).TalkTime = NodTime;
            await ShowLine(i);
        }
        if (!IsShowing || talk != _talk)
            return;
        if (_scroll != null)
            _scroll.Enabled = true;
        IsDialogAnimationFinished = true;
        OnDialogAnimationFinished();
    }

    async Task ShowLine(int i)
    {
        var element = _messageElements[i];
        if (i > 0)
        {
            _messageElements[i - 1].Dim();
            _scroll?.Show((RectTransform)element.Transform);
        }
        // A tap during the portrait's change also completes this line. It was not typed, so it
        // adds nothing to _typedLines.
        if (_lineSkipping.IsCancellationRequested)
        {
            element.ShowInstantly();
            return;
        }
        _typedLines += await element.ShowAnimation(_lineSkipping.Token);
        // The last line has no pause after it, so the prompt follows directly.
        if (i == _messageElements.Length - 1 || _lineSkipping.IsCancellationRequested)
            return;
        var until = Platform.Clock.Time + PauseBetweenLines;
        await Platform.Loop.Until(() => Platform.Clock.Time >= until || _lineSkipping.IsCancellationRequested);
    }

    async Task Change(Portrait portrait, float outside, DialogElement line)
    {
        var place = portrait.RectTransform;
        // Read before the slide, as the way back needs it. Watch brings both slides to their end
        // even when skipped, so the next change starts from the true place again.
        var home = place.AnchoredPosition;
        await Watch(place.SlideTo(home + new Vector2(outside, 0), ANIM_CHAR_HALF_TRAVEL_TIME).InRealTime());
        ShowPortrait(portrait, line);
        await Watch(place.SlideTo(home, ANIM_CHAR_HALF_TRAVEL_TIME).InRealTime());
    }

    /// <summary>Waits for movements; a tap brings them to their end at once.</summary>
    async Task Watch(params Tween[] movements)
    {
        // Kept in a local, because the field gets a new source for the next line or talk, and this
        // wait must still see its own one cancelled.
        var skipping = _lineSkipping;
        await Platform.Loop.Until(() => skipping.IsCancellationRequested || !Array.Exists(movements, static movement => movement.IsPlaying));
        Array.ForEach(movements, static movement => movement.Complete());
    }

    /// <summary>
    /// Without a line both the portrait and its border become invisible, and the old sprite stays.
    /// </summary>
    void ShowPortrait(Portrait portrait, DialogElement? line)
    {
        portrait.Alpha = line == null ? 0 : 1;
        (portrait == _leftChar ? _leftBorder : _rightBorder).Colour = line == null ? Colour.Clear : BalloonColour(line);
        if (line == null)
            return;
        // An opponent of unknown tier is shown as the referee, matching the colour chosen in
        // BalloonColour.
        var name = line.IsOwner ? SpritesLoader.GetOwnerCharacter(line.OwnerChar)
            : line.OpponentTier == CarTierEnum.UNKNOWN ? SpritesLoader.GetReferee()
            : SpritesLoader.GetCharacter(line.OpponentTier, line.OpponentName);
        // A picture that cannot be found gives way to the default character.
        portrait.Sprite = SpritesLoader.Load(name) ?? SpritesLoader.Load(SpritesLoader.GetDefaultCharacter());
    }

    static Colour BalloonColour(DialogElement line)
    {
        // Mixes 18 per cent black into the tier's colour, so a channel of 1 becomes 0.82.
        if (!line.IsOwner && line.OpponentTier != CarTierEnum.UNKNOWN)
            return Colour.Lerp(TierConstants.GetColor(line.OpponentTier), Colour.Black, TierShade);
        var colour = line.IsOwner ? Characters.GetOwnerBallonColor(line.OwnerChar) : Characters.GetRefereeColor();
        return new(colour.X, colour.Y, colour.Z, colour.W);
    }
}
