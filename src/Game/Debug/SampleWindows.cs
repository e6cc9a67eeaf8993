using System.Reflection;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Debugging;

/// <summary>
/// Leads the running game to any of its windows, as a sample player with some money and two trucks. It is for a game with empty
/// data and a backend in developer mode. A window that has no way in the table is simply shown over the home screen.
/// </summary>
public static class SampleWindows
{
    const double LongestWay = 180;

    static readonly Dictionary<string, Func<Task>> Ways = new()
    {
        ["MainWindow"] = Do(() => { }),
        ["TopPanel"] = Do(() => { }),
        ["SettingsWindow"] = Do(MenuEventHelper.ShowSettingsWindow),
        ["LocalProfileWindow"] = Do(MenuEventHelper.ShowProfileLocalWindow),
        ["GarageCollectionWindow"] = Do(MenuEventHelper.ShowTruckSelection),
        ["TrucksStoreWindow"] = Do(MainEventsHelper.ToStore),
        ["UpgradesWindow"] = Do(MenuEventHelper.ShowUpgrades),
        ["NewCarPreviewWindow"] = Do(() => MenuEventHelper.ShowNewCarPreview(Truck)),
        ["NotEnoughFuelWindow"] = Do(MenuEventHelper.GetMoreFuel),
        ["RaceSelectionWindow"] = Do(MenuEventHelper.RaceSelection),
        ["StartCareerRaceWindow"] = () => OnMap(LevelTypeEnum.Career),
        ["StartLadderRaceWindow"] = () => OnMap(LevelTypeEnum.Ladder),
        ["StartSeriesRaceWindow"] = () => OnMap(LevelTypeEnum.Series),
        ["StartDailyRaceWindow"] = () => Then("RaceSelectionWindow", MenuEventHelper.ShowStartDailyRaceWindow),
        ["TeamMessageWindow"] = () => OverCareer("TeamMessageWindow"),
        ["TeamMemberPresentationWindow"] = () => OverCareer("TeamMemberPresentationWindow"),
        ["BossGreetingWindow"] = () => OverCareer("BossGreetingWindow"),
        ["BossDefeatedWindow"] = () => OverCareer("BossDefeatedWindow"),
        ["GameWindow"] = () => Drive(() => RaceSceneController.Instance is { Timer.TimeMs: > 2 }),
        ["RaceMessageCountdownWindow"] = () => Drive(() => IsShown("RaceMessageCountdownWindow")),
        ["PauseWindow"] = () => Then("GameWindow", RaceEventsHelper.Pause),
        ["EndRaceWindow"] = () => Drive(() => IsShown("EndRaceWindow")),
        ["LanguageSelectWindow"] = () => Then("SettingsWindow", MenuEventHelper.ShowLanguageSelectWindow),
        ["PartSetupWindow"] = () => Then("UpgradesWindow", () => MenuEventHelper.ShowPartSetup(
            Truck.CheapestAvailableComponentForSilver.Value!.SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon])),
        ["HintWindow"] = () => Then("UpgradesWindow", () => Managers.Windows.GetWindow<HintWindow>().ShowHint(
            Translation.Text("Windows/Upgrades/SlotUnavailiableMessage", "3"), Managers.Windows.MenuCanvas.Transform, default)),
        ["SpecialDeliveryWindow"] = OrderUpgrade,
        ["MessageBoxWindow"] = Ask(() => Managers.Dialogs.ShowMessageBox(Translation.Text("Windows/RaceSelection/HintHighStake"), WindowPriority.Dialogs)),
        ["MigrationChangesWindow"] = Ask(() => Managers.Windows.Show<MigrationChangesWindow>()
            .ShowMessages(["Windows/RaceSelection/LadderUnlockedHint_v2", "Windows/RaceSelection/HintHighStake"])),
        ["CharacterMessageWindow"] = Ask(() => Managers.Dialogs.ShowCharacterMessageWindow(new UniqueTruckMessage())),
        ["CharacterQuestionWindow"] = Ask(() => Managers.Dialogs.ShowCharacterQuestionWindow(new QuitMessage())),
        ["ExtremeDifficultyWindow"] = Ask(() => Managers.Dialogs.ShowExtremeDifficultyWindow(new SuggestBuyTierTwoTruck())),
        ["DialogWindow"] = Ask(() => Managers.Dialogs.ShowDialogWindow(Talk)),
        ["DialogQuestionWindow"] = Ask(() => Managers.Dialogs.ShowDialogQuestionWindow(Talk, "Buttons/Yes", "Buttons/No")),
        ["BossGreetingDialogWindow"] = Ask(() => Managers.Windows.GetWindow<BossGreetingDialogWindow>().ShowDialog(Talk)),
        ["BossEndRaceDialogWindow"] = Ask(() => Managers.Windows.GetWindow<BossEndRaceDialogWindow>().ShowDialog(Talk)),
        ["GDPRWindow"] = Ask(() => Managers.Dialogs.ShowGDPR()),
        ["UpgradesArrivedWindow"] = Ask(() => Managers.Dialogs.ShowUpgradesArrivedWindow(
            [(Truck, CarComponentTypeEnum.ENGINE), (Truck, CarComponentTypeEnum.BODY)])),
        ["PlayerProgressConflictWindow"] = Ask(() => Managers.Dialogs.ShowPlayerProgressConflictWindow(
            new LocalPlayerProgress(showConfirm: false), new NewEmptyProgress(), "", "")),
        ["TutorialWindow"] = Ask(() => Managers.Tutorial.ShowTutorialWindow(
            new TutorialHint { MessageTerm = "Windows/RaceSelection/HintHighStake" })),
        ["CharacterChestOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.Parts)),
        ["CharacterTruckBoxOpenWindow"] = Reward(() => new ChestOpener(Managers.Windows, ChestEnum.GoldTruck)),
        ["CharacterProgressToNewRankWindow"] = Reward(() => new RankChestOpener(Managers.Windows)),
        ["CharacterChestCollectWindow"] = Reward(() => new RewardOpener(Managers.Windows)),
    };

    static readonly Dictionary<string, Type> Types = typeof(Window).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Window))).ToDictionary(static type => type.Name);

    /// <summary>All windows that have a class and a template.</summary>
    public static IEnumerable<string> Names => Types.Keys.Where(static name => Platform.Templates.Exists("windows/" + name)).Order();

    public static bool HasClass(string name) => Types.ContainsKey(name);

    static CarModel Truck => Managers.Player.SelectedCarModel.Value!;
    static DialogData Talk => ConfigManager.Config.Dialogs.MaxBy(static talk => talk.Dialogs.Count)!;
    static string State => GameManager.Instance!.MainStateMachine.Path;

    /// <summary>For a game that has just been started.</summary>
    public static async Task MakePlayer()
    {
        await Until(() => State.StartsWith("MainRace"), "the first race");
        Managers.Tutorial.IsTutorialEnabled = false;
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedLadder.Value = true;
        await Backend.AdminProfileModifyCurrency(silver: 125_000, gold: 900);
        foreach (var offer in ConfigManager.StoreTrucks.Where(static row => row.Gold > 0).OrderBy(static row => row.Gold).Take(2))
            Managers.Player.AddCar((await Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        foreach (var truck in Managers.Player.Garages.SelectMany(static garage => garage.Cars))
            truck.MarkUsed();
    }

    /// <summary>From wherever the game is. It signs in anew on the way, so all windows are made from their templates again.</summary>
    public static async Task Open(string name)
    {
        // These outlive a restart.
        foreach (var cover in new[] { "BlockerWindow", "FadeWindow", "ServerWaitingWindow" }.Where(IsShown))
            Managers.Windows.Hide(Find(cover));
        await Backend.AdminProfileModifyFuel(5);
        MainEventsHelper.RestartGame();
        await Until(() => !State.StartsWith("MainGarage"), "the login");
        await Until(() => State.StartsWith("MainGarage") && IsShown("MainWindow") && !IsShown("LoadingWindow"), "the home screen");
        await Reach(name);
    }

    public static Window? Find(string name) => Call(nameof(IWindowManager.FindWindow), name);

    static Window? Call(string method, string windowName) => (Window?)typeof(IWindowManager).GetMethod(method)!
        .MakeGenericMethod(Types[windowName]).Invoke(Managers.Windows, BindingFlags.DoNotWrapExceptions, null, null, null);

    static bool IsShown(string name) => Find(name) is { IsShowing: true };

    static async Task Reach(string name)
    {
        await Platform.Loop.Delay(1, Platform.Clock.RealTime);
        if (Ways.TryGetValue(name, out var way))
            await way();
        else
            Show(name);
        await Until(() => IsShown(name), name);
    }

    static void Show(string name)
    {
        var window = Call(nameof(IWindowManager.GetWindow), name)!;
        Managers.Windows.Show(window, (WindowPriority)Math.Max((int)window.Priority, (int)WindowPriority.AboveTopPanel));
    }

    static Func<Task> Do(Action open) => () =>
    {
        open();
        return Task.CompletedTask;
    };

    /// <summary>Nobody waits for the answer.</summary>
    static Func<Task> Ask(Func<Task> question) => Do(() => question().Run());

    static Func<Task> Reward(Func<AbstractChestOpener> opener) => Ask(() => opener().Open(
        new ChestContains { Silver = 12_500, Gold = 40 },
        showHomeMenu: false, goToMainMenu: false, changeClientModel: false, selectNewTruck: false));

    static async Task Then(string before, Action open)
    {
        await Reach(before);
        await Platform.Loop.Delay(2, Platform.Clock.RealTime);
        open();
    }

    static Task OnMap(LevelTypeEnum kind) => Do(() => MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_1, kind))();
    static Task OverCareer(string name) => Then("StartCareerRaceWindow", () => Show(name));

    static async Task OrderUpgrade()
    {
        await Then("UpgradesWindow", static () => { });
        var component = Truck.CheapestAvailableComponentForSilver.Value!;
        var seller = new UIUpgradeStages.PurchasesHandler(Managers.Store, Truck, component);
        if (component.Delivery.Value == null)
        {
            // The first levels would come at once.
            for (var level = 0; level < 2; level++)
            {
                await seller.BuyAsync();
                await Platform.Loop.Delay(2, Platform.Clock.RealTime);
            }
            await seller.OrderAsync();
            await Platform.Loop.Delay(1, Platform.Clock.RealTime);
        }
        MenuEventHelper.ShowSpecialDelivery(seller, "", "");
    }

    static async Task Drive(Func<bool> isThere)
    {
        await Then("StartLadderRaceWindow", () => MainEventsHelper.ToGame(Managers.Player.SelectedLevelModel.Value!));
        await Until(() =>
        {
            GoodDriver.Drive();
            return isThere();
        }, "that moment of the race");
    }

    static async Task Until(Func<bool> isReached, string goal)
    {
        var start = Platform.Clock.RealTime.GetTimestamp();
        while (!isReached())
        {
            if (Platform.Clock.RealTime.GetElapsedTime(start).TotalSeconds > LongestWay)
                throw new TimeoutException($"The sample player did not get to {goal}, but to {State}.");
            await Platform.Loop.NextFrame();
        }
    }
}
