namespace Drayline.Core;

/// <summary>The controls that the race shows.</summary>
[Flags]
public enum GameWindowButtonEnum
{
    None = 0,
    Throttle = 1,
    GearDown = 2,
    GearUp = 4,
    Nitrous = 8,
}

public enum TachometerDisplayStateEnum
{
    RPM,
    Speed,
}

/// <summary>The windows of a race, as its phases open and close them.</summary>
public interface IRaceScreens
{
    IGameWindow GameWindow { get; }

    /// <summary>Makes the dials the only window.</summary>
    void OpenRace();

    void CloseRace();

    /// <summary>Makes the big numbers before they are needed.</summary>
    void PrepareCountDown();

    void ShowCountDown();

    void HideCountDown();

    void ShowPause();

    void HidePause();

    /// <summary>The result with all that was earned. It leads on to the next race or out.</summary>
    void ShowResult();

    void HideResult();

    /// <summary>Lets the boss say hello and waits until he is done.</summary>
    Task ShowBossGreeting();

    /// <summary>Offers fuel and waits until the offer is closed.</summary>
    Task ShowNotEnoughFuel();
}
