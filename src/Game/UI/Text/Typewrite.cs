/*
 * Reveals a text by raising its VisibleLetters from 0 in unscaled time, so it types on while the
 * game's time is slowed or halted. Enabling the component, or a write by a Localized beside it,
 * calls Restart, which resets the counters and starts the key sounds. OnUpdate waits out the
 * delay, then adds letters until CancelTyping shows everything.
 */
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Types the text on its object letter by letter, each time it is shown or changes.</summary>
public sealed class Typewrite : Component
{
    static readonly TimeSpan _keySoundInterval = TimeSpan.FromMilliseconds(95);

    IDisposable? _sounds;
    float _shownLetters;
    float _wait;

    /// <summary>Before the first letter.</summary>
    public int MillisecondsDelay { get; set; }
    public bool SilentTyping { get; set; }

    /// <summary>Seconds a letter.</summary>
    public float CharTypingDelay { get; set; } = 0.008f;

    public bool IsTyping { get; private set; }

    /// <summary>0 to 1; stays where the player lost patience.</summary>
    public float PercentTypingTextBeforeCancel { get; private set; }

    Text Target => Get<Text>() ?? throw new InvalidOperationException("A Typewrite needs a Text on its object.");

    protected override void OnEnable()
    {
        if (Get<Localized>() is { } localized)
            localized.Written += Restart;
        Restart(null);
    }

    protected override void OnDisable()
    {
        if (Get<Localized>() is { } localized)
            localized.Written -= Restart;
        CancelTyping();
    }

    /// <summary>Shows the whole text at once.</summary>
    public void CancelTyping()
    {
        StopSounds();
        IsTyping = false;
        Target.VisibleLetters = int.MaxValue;
    }

    void Restart(Localized? _)
    {
        // Silences the previous run first, or its repeating sound would go on beside the new one.
        StopSounds();
        PercentTypingTextBeforeCancel = 0;
        IsTyping = Target.Text.Length > 0;
        if (!IsTyping)
            return;
        Target.VisibleLetters = 0;
        _shownLetters = 0;
        _wait = MillisecondsDelay / 1000f;
        if (!SilentTyping)
            _sounds = UISounds.Repeat(SoundsEnum.TypingMessage, _keySoundInterval, 0.5f, 1);
    }

    protected override void OnUpdate()
    {
        if (!IsTyping)
            return;
        var seconds = Platform.Clock.UnscaledDeltaTime;
        if (_wait > 0)
        {
            // The frame in which the wait runs out still types nothing.
            _wait -= seconds;
            return;
        }
        // Keeps the fraction between frames: at 0.008 s a letter, frames of 0.02 s add 2.5 each,
        // so 2 letters show and then 5.
        _shownLetters += seconds / CharTypingDelay;
        var letters = Target.LetterCount;
        PercentTypingTextBeforeCancel = letters == 0 ? 1 : MathF.Min(1, _shownLetters / letters);
        if (_shownLetters < letters)
            Target.VisibleLetters = (int)_shownLetters;
        else
            CancelTyping();
    }

    void StopSounds()
    {
        // Stop goes by the kind of sound and not by its owner, so a typewriter that has started
        // none must not reach it.
        if (_sounds == null)
            return;
        _sounds.Dispose();
        _sounds = null;
        UISounds.Stop(SoundsEnum.TypingMessage);
    }
}
