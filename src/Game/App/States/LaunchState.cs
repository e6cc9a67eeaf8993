/*
 * Builds the service container's contents and ties the static links of race, backend, input and
 * deep links to them. The work runs in the init step, before the state is first entered:
 * StartServices registers the services, applies the configuration, initialises the container and
 * only then connects what resolves services from it. An exception on that way is kept in Failure,
 * which the entry step reads to decide whether the state may finish.
 */
using Drayline.MVVM.Models;
using Drayline.Notifications;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.Store.Deliveries;
using Drayline.UI;
using Drayline.Visuals;
using Velmora.Services;
using Velmora.Services.Analytics;
using Velmora.Services.ClientServer;
using Velmora.Services.Social;

namespace Drayline.Core.States;

/// <summary>The start of the main state machine; holds <see cref="LaunchState"/>.</summary>
public sealed class MainLaunchState() : MainNestedState("MainLaunch");

/// <summary>Starts every service, once in the life of the program. A restart of the game keeps them.</summary>
public sealed class LaunchState() : DraylineState("Launch")
{
    static readonly PerHost<Exception?> _failure = new();

    /// <summary>What kept a service from starting. The host tells the player and ends the program.</summary>
    public static Exception? Failure { get => _failure.Value; private set => _failure.Value = value; }

    /// <summary>
    /// Catches whatever StartServices throws, so init itself completes; services registered before
    /// the exception stay in the container.
    /// </summary>
    protected override void _OnInitInternal()
    {
        base._OnInitInternal();
        Failure = null;
        try
        {
            StartServices();
        }
        catch (Exception exception)
        {
            _logger.LogException(exception);
            Failure = exception;
        }
    }

    /// <summary>
    /// After a failure Finish is not called, so the state machine gets no signal to go on without
    /// its services.
    /// </summary>
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (Failure == null)
            Finish();
    }

    static void StartServices()
    {
        Debug.InitializeConsole();
        var container = ServiceContainer.Default!;
        Register(container);
        ConfigManager.LoadLocalConfig();
        // The quality manager gets the hardware configuration before Initialize runs, so the file
        // must be loaded and the manager registered by now.
        container.Resolve<IQualityManager>().ApplyConfig(ConfigManager.HardwareConfig);
        container.Initialize();
        // The first value is skipped because Register has already chosen the service for it; later
        // ones replace that service.
        Debug.PretendedDevice.Skip(1).Subscribe(device => ReplaceSystemInfo(container, device));
        GraphicsQuality.Connect(container.Resolve<IQualityManager>());
        RaceLinks.Referee = new BackendRaceReferee();
        RaceLinks.Tutorial = new RaceTutorial();
        ScreenLinks.Connect();
        GameManager.DeepLinkWords[Roulette.LinkWord] = Roulette.ResetPopUpShownStatic;
        GameManager.DeepLinkWords[SaleModel.LinkWord] = SaleModel.ResetPopUpShownStatic;
        InputManager.SetListener(container.Resolve<IWindowManager>());
        Backend.Init();
        if (Debug.IsDebugMode)
            Debug.InitializeWindows(container.Resolve<IWindowManager>());
    }

    /// <summary>Services are initialised and ended in this order.</summary>
    static void Register(IServiceContainer container)
    {
        // One backend and one frontend are shared by the deliveries manager and the player's
        // model.
        var (playerBackend, playerFrontend) = (new PlayerBackend(), new PlayerFrontend());

        // Comes first and throws when there is no GameManager, so the uses of its Instance further
        // down can rely on it.
        container.Register<IWindowManager>(FindWindowManager());
        container.Register<IClientServerTimer>(new Velmora.Services.ClientServer.Timer());
        container.Register(new DialogWindowManager());
        var profiles = container.Register<IProfilesManager>(new ProfilesManager());
        container.Register<ICurrencyManager>(new CurrencyManager());

        container.Register<Ads.IAdService>(new Ads.AdService());

        var deliveries = container.Register<IDeliveriesManager>(new DeliveriesManager(playerBackend, playerFrontend));
        container.Register<IStoreManager>(new StoreManager(deliveries));

        container.Register<IAnalyticsService>(new AnalyticsService(GameManager.Instance!, profiles));

        container.Register<IGameTimeService>(new GameTimeService());
        var player = container.Register<IPlayerModelService>(new PlayerModelService(playerBackend, playerFrontend));
        container.Register<IFuelManager>(new FuelManager(player));

        container.Register<IChestsManager>(new ChestsManager(player));

        container.Register(new TutorialManager(profiles, player));

        container.Register<INotificationManager>(new NotificationManager(GameManager.Instance!, player));
        container.Register(SocialServiceBuilder.GetDefaultSocialService());

        container.Register<IDeliveriesWatcher>(new DeliveriesWatcher(deliveries));
        container.Register(SystemInfoOf(Debug.DebugSystemInfoService));
        container.Register<IQualityManager>(new QualityManager());
    }

    /// <summary>
    /// The return type matters: Register infers its type argument from it, so either class is
    /// registered as ISystemInfoService.
    /// </summary>
    static ISystemInfoService SystemInfoOf(DebugSystemInfoService? pretended) => pretended ?? (ISystemInfoService)new SystemInfoService();

    /// <summary>
    /// Initialises the new service itself, as the container's Initialize has already run, and does
    /// so before unregistering: if it throws, the old service stays registered.
    /// </summary>
    static void ReplaceSystemInfo(IServiceContainer container, DebugSystemInfoService? pretended)
    {
        var service = SystemInfoOf(pretended);
        service.Initialize();
        container.Unregister<ISystemInfoService>();
        container.Register(service);
    }

    /// <summary>
    /// A missing GameManager and a missing window manager end in the same exception, which becomes
    /// Failure.
    /// </summary>
    static WindowManager FindWindowManager() =>
        GameManager.Instance?.Object.GetBelow<WindowManager>()
        ?? throw new InvalidOperationException("The launcher scene has no window manager");
}
