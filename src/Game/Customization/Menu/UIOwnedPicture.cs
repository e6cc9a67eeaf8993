using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>
/// Fills the <see cref="RawImage"/> on its object with a picture that is made beside the loop, and holds its memory only while it
/// is seen: the whole catalogue would take a hundred megabytes.
/// </summary>
public sealed class UIOwnedPicture : Component
{
    Func<Texture?>? _make;
    object? _subject;
    Texture? _texture;
    int _request;

    RawImage Image => Get<RawImage>() ?? throw new InvalidOperationException("A UIOwnedPicture needs a RawImage on its object.");

    public void ShowDecal(string? decalTextureId) => Show(decalTextureId, () => ResourceManager.LoadDecalTexture2D(decalTextureId));

    /// <param name="subject">What is on it; the same again keeps the picture.</param>
    public void Show(object? subject, Func<Texture?> make)
    {
        if (_make != null && Equals(_subject, subject))
            return;
        (_subject, _make) = (subject, make);
        Release();
        if (IsRunning)
            Load(make).RunLogged();
    }

    protected override void OnEnable()
    {
        if (_make != null)
            Load(_make).RunLogged();
    }

    protected override void OnDisable() => Release();

    async Task Load(Func<Texture?> make)
    {
        if (!Platform.Graphics.Renderer.Draws)
            return;
        var request = ++_request;
        var made = await Platform.Loop.Beside(make);
        if (request == _request)
            Image.Picture = _texture = made;
        else
            made?.Dispose();
    }

    void Release()
    {
        _request++;
        Image.Picture = null;
        _texture?.Dispose();
        _texture = null;
    }
}
