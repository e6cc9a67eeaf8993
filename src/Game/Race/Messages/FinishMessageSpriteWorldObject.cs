using Velmora.Engine.Rendering;

namespace Drayline.UI.WorldObjects;

/// <summary>A picture that flickers into place and out again. It follows game time, slow motion included.</summary>
public sealed class FinishMessageSpriteWorldObject : AbstractFinishMessageWorldObject
{
    // What is left of the flicker while the picture stands.
    const float RestingGlitch = 0.04f;

    // Set in the scene.
    public SpriteRenderer _spriteRenderer = null!;
    public string _winSprite = "";
    public string _loseSprite = "";

    /// <summary>Seconds of the fade in and of the fade out, before the first, and between them.</summary>
    public float _animationLength = 0.5f, _showDelay = 0.5f, _hideDelay = 1;

    Texture? _win, _lose;

    public override async Task ShowFinishMessage(bool isLocalPlayerWin)
    {
        var token = BeginShow();
        _spriteRenderer.Texture = isLocalPlayerWin ? _win : _lose;
        _spriteRenderer.Enabled = true;
        Show(0);
        await Platform.Loop.Delay(_showDelay, token: token);
        await Fade(1, token);
        await Platform.Loop.Delay(_hideDelay, token: token);
        await Fade(0, token);
        _spriteRenderer.Enabled = false;
    }

    protected override void OnStart()
    {
        (_win, _lose) = (Load(_winSprite), Load(_loseSprite));
        _spriteRenderer.Enabled = false;
    }

    Texture Load(string name)
    {
        _spriteRenderer.Texture = Platform.Resources.Load<Texture>(name) ?? throw new FileNotFoundException($"The content has no picture {name}.");
        _spriteRenderer.Prepare();
        return _spriteRenderer.Texture;
    }

    async Task Fade(float to, CancellationToken token)
    {
        while (_spriteRenderer.Colour.A != to)
        {
            await Platform.Loop.NextFrame(token: token);
            var step = Platform.Clock.DeltaTime / _animationLength;
            Show(Math.Clamp(_spriteRenderer.Colour.A + (to > 0 ? step : -step), 0, 1));
        }
    }

    void Show(float opacity) => (_spriteRenderer.Colour, _spriteRenderer.GlitchAmount) = (new(1, 1, 1, opacity), float.Lerp(1, RestingGlitch, opacity));
}
