using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Shows the picture of the player's account in the image on its object, and that image's own sprite while there is none.</summary>
[Needs(typeof(Image))]
public sealed class UIAvatarFacebook : Component
{
    readonly SerialDisposable _showing = new();
    Sprite? _defaultAvatar;

    protected override void OnEnable()
    {
        // A template that is looked at alone has no services.
        if (Velmora.Services.ServiceContainer.Default?.TryResolve<Velmora.Services.Analytics.IAnalyticsService>() is null)
            return;
        var image = Get<Image>()!;
        _defaultAvatar ??= image.Sprite;
        var source = new FacebookPlayerPictureSource();
        _showing.Disposable = Disposable.Combine(source, source.Picture.Subscribe(picture => image.Sprite = picture ?? _defaultAvatar));
    }

    protected override void OnDisable() => _showing.Disposable = null;
}
