using Velmora.Services;
using Velmora.Services.Analytics;
using Velmora.Services.Social;

namespace Drayline.Core;

/// <summary>
/// The framework's services, from the default container; the rules of <see cref="Managers"/> hold. Code in a namespace below
/// Velmora names this class in full, since "Services" is a namespace there.
/// </summary>
public static class Services
{
    public static IServiceContainer ServiceContainer => Velmora.Services.ServiceContainer.Default!;

    public static Velmora.Services.Store.IStoreService StoreService => Resolve<Velmora.Services.Store.IStoreService>();
    public static Ads.IAdService Ads => Resolve<Ads.IAdService>();

    public static IAnalyticsService Analytics => Resolve<IAnalyticsService>();
    public static ISocialService Social => Resolve<ISocialService>();

    public static ISystemInfoService SystemInfoService => Resolve<ISystemInfoService>();
    public static Velmora.Services.ClientServer.IClientServerTimer ClientServerTimer =>
        Resolve<Velmora.Services.ClientServer.IClientServerTimer>();
    public static IGameTimeService GameTimeService => Resolve<IGameTimeService>();
    public static IDeliveriesWatcher DeliveriesWatcher => Resolve<IDeliveriesWatcher>();

    static T Resolve<T>() where T : class => Velmora.Services.ServiceContainer.Default?.Resolve<T>()!;
}
