/*
 * Signs in without asking anybody, with the device's id and name as the user. Authenticate returns
 * at once and its success is reported a second later, while SignOut reports immediately.
 */
namespace Velmora.Services.Social;

/// <summary>Signs the device itself in, after a second.</summary>
public sealed class SocialPlatformFake : ASocialPlatform
{
    bool _isAuthenticated;

    public override bool IsAuthenticated => _isAuthenticated;

    public override SocialUserInfo? CurrentUser => _isAuthenticated ? new() { Id = SystemInfoUtils.PublicDeviceId, Name = Platform.Device.Name } : null;

    public override void Authenticate(bool isInitial) =>
        Observable.Timer(TimeSpan.FromSeconds(1), Platform.Clock.RealTime).Subscribe(_ => Report(isAuthenticated: true));

    public override void SignOut() => Report(isAuthenticated: false);

    void Report(bool isAuthenticated)
    {
        // Set before the report, since CurrentUser and the listener's new state both depend on it.
        _isAuthenticated = isAuthenticated;
        _listener.OnAuthenticationChanged(CurrentUser);
    }
}
