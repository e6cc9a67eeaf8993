using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Store.Deliveries;
using Drayline.UI;
using Drayline.Visuals;
using Velmora.Services;

namespace Drayline.Core;

/// <summary>
/// The game's managers, from the default container. Each is none before the container exists; afterwards a manager that
/// nobody has registered is an error.
/// </summary>
public static class Managers
{
    public static IWindowManager Windows => _Resolve<IWindowManager>();
    public static DialogWindowManager Dialogs => _Resolve<DialogWindowManager>();
    public static IProfilesManager Profiles => _Resolve<IProfilesManager>();
    public static IPlayerModelService Player => _Resolve<IPlayerModelService>();
    public static IDeliveriesManager Deliveries => _Resolve<IDeliveriesManager>();
    public static ICurrencyManager Currency => _Resolve<ICurrencyManager>();
    public static IStoreManager Store => _Resolve<IStoreManager>();
    public static IFuelManager Fuel => _Resolve<IFuelManager>();

    public static IChestsManager Chests => _Resolve<IChestsManager>();

    public static TutorialManager Tutorial => _Resolve<TutorialManager>();
    public static IQualityManager QualityManager => _Resolve<IQualityManager>();

    static T _Resolve<T>() where T : class => ServiceContainer.Default?.Resolve<T>()!;
}
