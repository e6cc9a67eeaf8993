namespace Drayline.UI.Windows;

/// <summary>The parts of the top bar that a screen shows. Several names stand for the same parts.</summary>
[Flags]
public enum TopPanelState
{
    None = 0,
    BackButton = 1,
    Settings = 2,
    Profile = 4,
    WindowName = 8,
    FuelBar = 16,
    FinanceBar = 32,
    RouletteBar = 64,
    Everything = BackButton | Settings | Profile | FuelBar | FinanceBar,
    BackButtonWindowName = BackButton,
    BackButtonWindowNameFinanceBar = BackButton | FinanceBar,
    BackButtonFuelBarFinanceBar = BackButton | FuelBar | FinanceBar,
    BackButtonRouletteBarFinanceBar = BackButton | FinanceBar | RouletteBar,
    BackButtonFinanceBar = BackButton | FinanceBar,
    ProfileFuelBarFinanceBar = Profile | FuelBar | FinanceBar,
    BackButtonProfileFuelBarFinanceBar = BackButton | Profile | FuelBar | FinanceBar,
    BackButtonProfileFinanceBar = BackButton | Profile | FinanceBar,
    Default = BackButtonFuelBarFinanceBar,
    HomeMenu = Settings | Profile | FuelBar | FinanceBar,
    NoBackButton = FuelBar | FinanceBar,
}

public static class TopPanelStateExtensions
{
    /// <summary>The two share at least one part.</summary>
    public static bool Includes(this TopPanelState source, TopPanelState value) => (source & value) != 0;
}
