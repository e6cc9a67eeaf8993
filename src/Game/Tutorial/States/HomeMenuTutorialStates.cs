using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Points at the one button of the home screen that leads on. The button itself opens the next screen.</summary>
public abstract class AbstractHomeMenuTutorialState(string name) : AbstractTutorialState(name)
{
    protected virtual TopPanelState TopPanelState => TopPanelState.ProfileFuelBarFinanceBar;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.GetWindow<MainWindow>();
        if (!window.IsShowing)
            Managers.Windows.Show(window);
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState);
        topPanel.SetBackButtonAction(MainEventsHelper.TryQuitGame);
        if (!topPanel.IsShowing)
            Managers.Windows.Show(topPanel);
        Teach(window).RunLogged();
    }

    protected abstract Task TutorialTask(MainWindow window);

    /// <param name="term">None: only the hand shows the way.</param>
    protected static Task Point(
        UIButton button, string? term = null, MessageAlign align = MessageAlign.TopLeft, Characters.Type character = Characters.Type.Chet) =>
        Managers.Tutorial.ShowTutorialWindow(button, new TutorialHint { MessageTerm = term, MessageAlign = align, CharacterType = character });

    async Task Teach(MainWindow window)
    {
        await TutorialTask(window);
        Finish();
    }
}

/// <summary>The garage is empty: Chet lends some money and sends the player to the dealer.</summary>
public sealed class TruckBuyHomeMenuTutorialState() : AbstractHomeMenuTutorialState("TruckBuyHomeMenuTutorialState")
{
    protected override TopPanelState TopPanelState => TopPanelState.None;

    protected override async Task TutorialTask(MainWindow window)
    {
        if (ConfigManager.Config.GetDialog("T3_TruckBuy") is { } dialog)
            await Managers.Dialogs.ShowDialogWindow(dialog);
        if (!IsCurrent)
            return;
        // The money is the player's already; the chest only shows it.
        var money = new ChestContains { Gold = Managers.Player.Gold.Value, Silver = Managers.Player.Silver.Value };
        await new TutorialChestOpener(Managers.Windows).Open(
            money, showHomeMenu: false, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
        if (IsCurrent)
            await Point(window.ButtonTrucksStore);
    }
}

public sealed class RaceSeriesHomeMenuTutorialState() : AbstractHomeMenuTutorialState("RaceSeriesHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace, "Windows/Tutorial/RaceSeries/Menu/Message_v2");
}

public sealed class RaceCareerInvincibleHomeMenuTutorialState()
    : AbstractHomeMenuTutorialState("RaceCareerInvincibleHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace);
}

public sealed class UpgradeNitrousHomeMenuTutorialState() : AbstractHomeMenuTutorialState("UpgradeNitrousHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonUpgrades, "Windows/Tutorial/UpgradeNitrous/Menu/Message_v2", MessageAlign.TopRight, Characters.Type.Durir);
}

public sealed class RaceCareerWithNitrousHomeMenuTutorialState()
    : AbstractHomeMenuTutorialState("RaceCareerWithNitrousHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonRace, "Windows/Tutorial/RaceCareerWithNitrous/Menu/Message_v2", MessageAlign.TopLeft, Characters.Type.Durir);
}

public sealed class RaceLadderHomeMenuTutorialState() : AbstractHomeMenuTutorialState("RaceLadderHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(window.ButtonRace);
}

public sealed class FreeChestHomeMenuTutorialState() : AbstractHomeMenuTutorialState("FreeChestHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) => Point(
        window.ButtonChests, "Windows/Tutorial/FreeChest/Menu/Message_v2", MessageAlign.Left, Characters.Type.Durir);
}

public sealed class SocketFitHomeMenuTutorialState() : AbstractHomeMenuTutorialState("SocketFitHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) =>
        Managers.Player.SelectedCarModel.CurrentValue?.SocketWithRarityCanFitted.Values.Any(static canFit => canFit.CurrentValue) == true
            ? Point(window.ButtonUpgrades, "Windows/Tutorial/SocketFit/Menu/Message_v2", MessageAlign.TopRight, Characters.Type.Durir)
            : Task.CompletedTask;
}

public sealed class DailyRewardHomeMenuTutorialState() : AbstractHomeMenuTutorialState("DailyRewardHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) =>
        Point(window.ButtonDailyReward, "Windows/Tutorial/DailyReward/Menu/Message_v2", MessageAlign.BottomLeft);
}
