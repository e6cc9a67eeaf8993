using System.Reflection;
using Drayline.Core.Events;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.Debugging;

/// <summary>
/// Leads the running game to any of its windows, as a sample player with some money and two trucks. It is for a game with empty
/// data and a backend in developer mode. A window that has no way in any <see cref="WindowSamples"/> is simply shown over the home screen.
/// </summary>
public static class SampleWindows
{
    const double LongestWay = 180;

    static readonly Dictionary<string, Func<Task>> _ways = typeof(WindowSamples).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(WindowSamples)))
        .SelectMany(static type => ((WindowSamples)Activator.CreateInstance(type)!).Ways).ToDictionary();

    static readonly Dictionary<string, Type> _types = typeof(Window).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Window))).ToDictionary(static type => type.Name);

    /// <summary>All windows that have a class and a template.</summary>
    public static IEnumerable<string> Names => _types.Keys.Where(static name => Platform.Templates.Exists("windows/" + name)).Order();

    public static bool HasClass(string name) => _types.ContainsKey(name);

    static string State => GameManager.Instance!.MainStateMachine.Path;

    /// <summary>For a game that has just been started.</summary>
    public static async Task MakePlayer()
    {
        await Until(() => State.StartsWith("MainRace"), "the first race");
        Managers.Tutorial.IsTutorialEnabled = false;
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedLadder.Value = true;
        await TakeWhatWaits();
        await Backend.AdminProfileModifyCurrency(silver: 125_000, gold: 900);
        foreach (var offer in ConfigManager.StoreTrucks.Where(static row => row.Gold > 0).OrderBy(static row => row.Gold).Take(2))
            Managers.Player.AddCar((await Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        foreach (var truck in Managers.Player.Trucks)
            truck.MarkUsed();
    }

    /// <summary>Ends the lessons, and takes today's present, the first letter and offer, all toasts and the news of events, which would interrupt the home screen.</summary>
    public static async Task TakeWhatWaits(bool closesBanner = true)
    {
        await Backend.SetCurrentTutorialStep((int)TutorialManager.LastDevelopedStep);
        if (closesBanner)
            await Backend.OfferShown(ShopSamples.StarterPack);
        Managers.Player.Roulette.PopUpShown();
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedTournament.Value = true;
        await Backend.TakeDailyReward();
        await Backend.QueryMailBox();
        foreach (var letter in Managers.Profiles.Current!.MailBox.ToArray())
            await Backend.ProfileMailBoxRead(letter.MBMUID, 0);
        foreach (var challenge in Enum.GetValues<Profiles.DailyQuestType>())
            PlayerPreferencesSingleton.Instance.ShownChallengeNotifications.Add(challenge);
    }

    /// <summary>From wherever the game is. It signs in anew on the way, so all windows are made from their templates again.</summary>
    public static async Task Open(string name)
    {
        // These outlive a restart.
        foreach (var cover in new[] { "BlockerWindow", "FadeWindow", "ServerWaitingWindow", "HelpWindow", "DebugWindow", "UserReportWindow" }.Where(IsShown))
            Managers.Windows.Hide(Find(cover));
        await Backend.AdminProfileModifyFuel(5);
        if (Managers.Player.DailyRewardModel.Available.CurrentValue)
            await Backend.TakeDailyReward();
        MainEventsHelper.RestartGame();
        await Until(() => !State.StartsWith("MainGarage"), "the login");
        await Until(() => State.StartsWith("MainGarage") && IsShown("MainWindow") && !IsShown("LoadingWindow"), "the home screen");
        await Reach(name);
    }

    public static Window? Find(string name) => Call(nameof(IWindowManager.FindWindow), name);

    static Window? Call(string method, string windowName) => (Window?)typeof(IWindowManager).GetMethod(method)!
        .MakeGenericMethod(_types[windowName]).Invoke(Managers.Windows, BindingFlags.DoNotWrapExceptions, null, null, null);

    internal static bool IsShown(string name) => Find(name) is { IsShowing: true };

    internal static async Task Reach(string name)
    {
        await Platform.Loop.Delay(1, Platform.Clock.RealTime);
        if (_ways.TryGetValue(name, out var way))
            await way();
        else
            Show(name);
        await Until(() => IsShown(name), name);
    }

    internal static void Show(string name)
    {
        var window = Call(nameof(IWindowManager.GetWindow), name)!;
        Managers.Windows.Show(window, (WindowPriority)Math.Max((int)window.Priority, (int)WindowPriority.AboveTopPanel));
    }

    internal static async Task Until(Func<bool> isReached, string goal)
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
