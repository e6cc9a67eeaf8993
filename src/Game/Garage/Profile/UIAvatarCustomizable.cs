using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Face, frame and badge, laid over each other: <c>&lt;PlayerAvatar/&gt;</c> in a template. In the place of an element that this game
/// has no picture of, such as one of a newer version, stands the free one.
/// </summary>
public sealed class UIAvatarCustomizable : Component
{
    readonly SerialDisposable _current = new();
    Image _imageFace = null!, _imageFrameTop = null!, _imageFrameBottom = null!, _imageBadge = null!, _imageBackground = null!;

    /// <summary>It follows the player's own avatar.</summary>
    public bool ShowCurrent { get; set; }

    public string? Face
    {
        set => _imageFace.Sprite = SpritesLoader.GetAvatarFaceSprite(value ?? "", AvatarModel.DEFAULT_AVATAR_FACE);
    }

    public string? Frame
    {
        set
        {
            _imageFrameTop.Sprite = SpritesLoader.GetAvatarFrameTopSprite(value ?? "", AvatarModel.DEFAULT_AVATAR_FRAME);
            _imageFrameBottom.Sprite = SpritesLoader.GetAvatarFrameBottomSprite(value ?? "", AvatarModel.DEFAULT_AVATAR_FRAME);
        }
    }

    public string? Badge
    {
        set => _imageBadge.Sprite = SpritesLoader.GetAvatarBadgeSprite(value ?? "", AvatarModel.DEFAULT_AVATAR_BADGE);
    }

    public Avatar Avatar
    {
        set => (Face, Frame, Badge) = (value.Face, value.Frame, value.Badge);
    }

    public void SetupVisibility(bool showFace, bool showFrame, bool showBadge)
    {
        _imageFace.Object.ActiveSelf = showFace;
        _imageFrameTop.Object.ActiveSelf = _imageFrameBottom.Object.ActiveSelf = _imageBackground.Object.ActiveSelf = showFrame;
        _imageBadge.Object.ActiveSelf = showBadge;
    }

    protected override void OnEnable()
    {
        if (ShowCurrent)
            _current.Disposable = Managers.Player?.AvatarModel.AvatarVisible.Subscribe(avatar => Avatar = avatar);
    }

    protected override void OnDisable() => _current.Disposable = null;
}
