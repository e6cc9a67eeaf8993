namespace Drayline.Core;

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
