using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;

namespace Velmora.Engine;

/// <summary>Services that come from outside. Each has a stand-in until somebody sets the real one.</summary>
public static partial class Platform
{
    static readonly LogServices LogServices = new();

    public static IRewardedVideo RewardedVideo { get; set; } = new TestVideo();
    public static IPublisher Publisher { get; set; } = LogServices;
    public static ICrashLog CrashLog { get; set; } = LogServices;
    public static IPerformanceTuner PerformanceTuner { get; set; } = LogServices;

    /// <summary>None until somebody sets one: only the game knows its own help pages.</summary>
    public static IHelpDesk? HelpDesk { get; set; }

    static IAttribution? attribution;
    static INotifications? notifications;
    static IProductStore? productStore;

    public static IAttribution Attribution { get => attribution ??= new LogSink("Attribution"); set => attribution = value; }

    /// <summary>They end with the present host.</summary>
    public static INotifications Notifications { get => notifications ??= new NotificationList(); set => notifications = value; }

    /// <summary>What is sold and which receipts hold is the game's own affair, so the game sets the shop.</summary>
    public static IProductStore ProductStore { get => Ready(productStore); set => productStore = value; }

    /// <summary>Null unless somebody has opened it: players have no console.</summary>
    public static IConsole? Console { get; set; }

    /// <summary>By the names of the networks.</summary>
    public static Dictionary<string, ISignIn> SignIns { get; } = [];

    /// <summary>By the names of the services.</summary>
    public static Dictionary<string, IAnalyticsSink> AnalyticsSinks { get; } = [];

    public static IAnalyticsSink AnalyticsSink(string service) =>
        AnalyticsSinks.TryGetValue(service, out var sink) ? sink : AnalyticsSinks[service] = new LogSink(service);
}
