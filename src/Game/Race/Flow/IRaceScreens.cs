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

/// <summary>The dials and buttons of a running race.</summary>
public interface IGameWindow
{
    bool IsHUD_Visible { get; set; }

    void SetButtonsVisible(GameWindowButtonEnum visibleButtons);

    void SetTachometerDisplayState(TachometerDisplayStateEnum state);

    /// <summary>The two racers side by side, while the trucks drive up.</summary>
    void ShowVersusPanel();

    void HideVersusPanel();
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

sealed class NoRaceScreens : IRaceScreens, IGameWindow
{
    public IGameWindow GameWindow => this;

    public bool IsHUD_Visible { get; set; }

    public void SetButtonsVisible(GameWindowButtonEnum visibleButtons) { }
    public void SetTachometerDisplayState(TachometerDisplayStateEnum state) { }
    public void ShowVersusPanel() { }
    public void HideVersusPanel() { }
    public void OpenRace() { }
    public void CloseRace() { }
    public void PrepareCountDown() { }
    public void ShowCountDown() { }
    public void HideCountDown() { }
    public void ShowPause() { }
    public void HidePause() { }
    public void ShowResult() { }
    public void HideResult() { }
    public Task ShowBossGreeting() => Task.CompletedTask;
    public Task ShowNotEnoughFuel() => Task.CompletedTask;
}
