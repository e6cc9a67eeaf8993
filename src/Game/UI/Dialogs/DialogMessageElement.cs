using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Dialogs;

/// <summary>One line of a talk in its balloon.</summary>
public sealed class DialogMessageElement : Component
{
    const float ANIM_ZOOM_IN_OUT_TIME = 0.2f;
    const float SmallScale = 0.6f;
    const float SpokenLight = 0.5f;

    Text _nick = null!;
    Text _text = null!;
    Image _baloon = null!;
    Graphic _baloonArrowLeft = null!, _baloonArrowRight = null!;
    Colour _balloonColour;

    Typewrite _textWriter => _text.Object.GetOrAdd<Typewrite>();

    public bool IsHide { set => Object.GetOrAdd<CanvasGroup>().Alpha = value ? 0 : 1; }

    /// <summary>The next line has come, and this one steps back. Its balloon stays solid, as the edge of the stage lies behind the words.</summary>
    public void Dim() => SetLight(SpokenLight);

    /// <param name="isOwner">The player's side speaks from the left.</param>
    public void SetupMessage(
        Colour balloonColour, string nickTerm, string textTerm, bool isOwner, IReadOnlyDictionary<string, string>? textParamsNamed)
    {
        _baloonArrowLeft.Object.ActiveSelf = isOwner;
        _baloonArrowRight.Object.ActiveSelf = !isOwner;
        _balloonColour = balloonColour;
        SetLight(1);
        Get<Row>()!.Pack = isOwner ? Pack.Start : Pack.End;
        _nick.Align = isOwner ? Align.Start : Align.End;
        _nick.Term = nickTerm;

        var localized = _text.Object.GetOrAdd<Localized>();
        localized.SetParameters();
        foreach (var (name, value) in textParamsNamed ?? new Dictionary<string, string>())
            localized.SetParameter(name, value);
        localized.Term = textTerm;
        _textWriter.Enabled = false;
    }

    /// <summary>Zooms in and types the text; cancelling shows all of it at once.</summary>
    /// <returns>The part of the text that the player let come.</returns>
    public async Task<float> ShowAnimation(CancellationToken cancellationToken)
    {
        IsHide = false;
        _text.VisibleLetters = 0;
        _ = Zoom(_nick.Transform);
        var balloon = Zoom(_baloon.Transform).OnEnd(() => _textWriter.Enabled = true);
        await Platform.Loop.Until(() => _textWriter is { Enabled: true, IsTyping: false } || cancellationToken.IsCancellationRequested);
        if (cancellationToken.IsCancellationRequested)
        {
            balloon.Complete();
            _nick.Transform.LocalScale = new(1);
            _textWriter.CancelTyping();
        }
        return _textWriter.PercentTypingTextBeforeCancel;

        static Tween Zoom(Transform target) =>
            target.ScaleTo(1, ANIM_ZOOM_IN_OUT_TIME).From(new(SmallScale)).With(Ease.OutBack).InRealTime();
    }

    public void ShowInstantly()
    {
        IsHide = false;
        _textWriter.Enabled = true;
        _textWriter.CancelTyping();
    }

    void SetLight(float light)
    {
        _baloon.Colour = _baloonArrowLeft.Colour = _baloonArrowRight.Colour = _balloonColour * light;
        _nick.Object.GetOrAdd<CanvasGroup>().Alpha = _text.Object.GetOrAdd<CanvasGroup>().Alpha = light;
    }
}
