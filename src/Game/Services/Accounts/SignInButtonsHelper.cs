using Velmora.Services;

namespace Drayline.UI.Windows;

/// <summary>Makes the sign-in buttons of a window work until it hides.</summary>
public static class SignInButtonsHelper
{
    /// <summary>Seconds that the game waits for a network and the backend together.</summary>
    public const int LinkTimeoutSec = 15;

    public static void FacebookButtonInitialization(UIButton btnFacebook, Window parentWindow) =>
        new FacebookSignInFlow().Wire(btnFacebook, parentWindow);

    public static void PlayGamesButtonInitialization(UIButton btnPlayGames, Window parentWindow)
    {
        if (ShowOnlyOn(PlatformTypeEnum.Android, btnPlayGames))
            new PlayGamesSignInFlow().Wire(btnPlayGames, parentWindow);
    }

    public static void AppleButtonInitialization(UIButton btnApple, Window parentWindow)
    {
        if (ShowOnlyOn(PlatformTypeEnum.iOS, btnApple))
            new AppleSignInFlow().Wire(btnApple, parentWindow);
    }

    static bool ShowOnlyOn(PlatformTypeEnum platform, UIButton button) =>
        button.Object.ActiveSelf = Services.SystemInfoService.CurrentPlatform == platform;
}
