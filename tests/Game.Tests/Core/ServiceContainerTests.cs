/*
 * Checks the life of services in a ServiceContainer: registration, start, end, replacement and
 * lookup. Shop writes its opening and closing into a shared diary, and the container's events add
 * their own entries, so one list shows the order across services and events. The last test goes
 * through the static ServiceContainer.Default, which Dispose clears after each test so that no
 * container reaches the next.
 */
using Velmora.Services;

namespace Drayline.Game.Tests.Core;

public sealed class ServiceContainerTests : IDisposable
{
    interface IEngineShop : IService;
    interface IPaintShop : IService;

    /// <summary>
    /// Implements both interfaces, so the same class can be registered under two different service
    /// names.
    /// </summary>
    sealed class Shop(string name, List<string> diary) : IEngineShop, IPaintShop
    {
        public void Initialize() => diary.Add("open " + name);
        public void Dispose() => diary.Add("close " + name);
    }

    readonly List<string> diary = [];
    readonly ServiceContainer container = new();

    public void Dispose() => ServiceContainer.Default = null;

    [Fact]
    public void ServicesStartAndEndInTheOrderOfTheirRegistration()
    {
        container.ServiceUnregistered += _ => diary.Add("left");
        container.Register<IPaintShop>(new Shop("paint", diary));
        container.Register<IEngineShop>(new Shop("engine", diary));

        container.Initialize();
        container.Dispose();
        // A second Dispose must add nothing to the diary.
        container.Dispose();

        // Services close in the order they were registered, not in reverse, and both are closed
        // before the first unregistering is announced.
        Assert.Equal(["open paint", "open engine", "close paint", "close engine", "left", "left"], diary);
        Assert.Null(container.TryResolve<IPaintShop>());
    }

    [Fact]
    public void ASecondServiceUnderOneNameIsRefusedAndTheFirstStays()
    {
        var first = container.Register<IPaintShop>(new Shop("first", diary));

        var error = Assert.Throws<DuplicateServiceException>(() => container.Register<IPaintShop>(new Shop("second", diary)));

        Assert.Equal("Service IPaintShop is already registered", error.Message);
        // The refused registration must not have replaced the service already there.
        Assert.Same(first, container.Resolve<IPaintShop>());
    }

    [Fact]
    public void AReplacedServiceSaysGoodbyeBeforeTheNewOneSaysHello()
    {
        container.ServiceRegistered += _ => diary.Add("hello");
        container.ServiceUnregistered += _ => diary.Add("goodbye");

        container.Register<IPaintShop>(new Shop("old", diary));
        container.Unregister<IPaintShop>();
        // Nothing is registered by now, so this call neither throws nor raises the event a second
        // time.
        container.Unregister<IPaintShop>();
        container.Register<IPaintShop>(new Shop("new", diary));

        // The container was never initialized, so the shops' own opening and closing do not
        // appear.
        Assert.Equal(["hello", "goodbye", "hello"], diary);
    }

    [Fact]
    public void AFacadeIsEmptyBeforeTheContainerAndStrictAfterwards()
    {
        ServiceContainer.Default = null;
        // Without a default container the property gives null; with one that lacks the service,
        // the same property throws.
        Assert.Null(Drayline.Core.Services.GameTimeService);

        ServiceContainer.Default = container;
        var error = Assert.Throws<NullServiceException>(() => Drayline.Core.Services.GameTimeService);
        Assert.Equal("Service IGameTimeService was not registered", error.Message);
    }
}
