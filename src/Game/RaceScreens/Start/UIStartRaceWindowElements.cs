using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What the windows before a race have in common. Some of it may be absent.</summary>
public sealed class UIStartRaceWindowElements : Component
{
    public UIButton buttonStartRace = null!, buttonSelectTruck = null!;
    public UIButton? buttonCloseWindow;
    public Localized localizedSelectRankCar = null!, localizedRequiredTier = null!, localizedTrackLength = null!;
    public Text labelFuel = null!;
    public UIReward? panelReward;
    public DifficultyPanel? panelDifficulty;
    public UISuitableTrucks panelSuitableTrucks = null!;

    /// <summary>Stands in the place of the buttons when all races are won.</summary>
    public SceneObject? allWon;
}
