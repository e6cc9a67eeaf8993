using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Velmora.Services.ClientServer;

namespace Drayline.Store.Deliveries;

/// <summary>A truck or an upgrade on its way. It can be waited for, or had at once for gold.</summary>
public sealed class Delivery : IModel, IDisposable
{
    readonly CompositeDisposable subscriptions = [];
    readonly Value<bool> arrived = new(false);
    readonly Value<int> skipGoldPrice = new(0);
    readonly Value<TimeSpan> deliveryTimer = new(TimeSpan.Zero);
    readonly Value<TimeSpan> timerAdCorrection = new(TimeSpan.Zero);
    readonly IPlayerFrontend frontend;
    readonly Func<Task<bool>> serverActionOnWatchAd;
    GlobalConfigServerData globals = new();

    /// <param name="serverActionOnWatchAd">Has the backend shorten the delivery after a video; true when it did.</param>
    public Delivery(IClientServerTimer clock, int arriveTimeStamp, IPlayerFrontend frontend, Func<Task<bool>> serverActionOnWatchAd)
    {
        (this.frontend, this.serverActionOnWatchAd) = (frontend, serverActionOnWatchAd);
        var left = clock.GetReactiveDelta(arriveTimeStamp);
        subscriptions.Add(left);
        subscriptions.Add(left.CombineLatest(timerAdCorrection, static (time, correction) => time + correction).Subscribe(Tick));
    }

    /// <summary>Speaks once, when the delivery has arrived; at once when it has already.</summary>
    public Observable<Unit> Arrived => arrived.Where(static value => value).Take(1).AsUnitObservable();

    public bool HasArrived => arrived.Value;

    /// <summary>Time left.</summary>
    public ReadOnlyReactiveProperty<TimeSpan> DeliveryTimer => deliveryTimer;

    /// <summary>Gold to have it now.</summary>
    public ReadOnlyReactiveProperty<int> SkipGoldPrice => skipGoldPrice;

    /// <summary>The clock seems to stand while the player is told about deliveries.</summary>
    public bool IsPausedForTutorial { get; set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        globals = additionalConfig.Globals;
        SetGoldPrice(deliveryTimer.Value);
    }

    /// <summary>Shows a video. Watched to its end, it takes time off the way.</summary>
    public void WatchAd() => frontend.ShowDeliveryVideo(async () =>
    {
        if (await serverActionOnWatchAd())
            timerAdCorrection.Value -= TimeSpan.FromSeconds(globals.DeliveryDecreaseTimeWithAd);
    });

    public void Dispose()
    {
        subscriptions.Dispose();
        IsPausedForTutorial = false;
    }

    void Tick(TimeSpan left)
    {
        if (arrived.Value || IsPausedForTutorial)
            return;
        if (left > TimeSpan.Zero)
        {
            deliveryTimer.Value = left;
            SetGoldPrice(left);
            return;
        }
        deliveryTimer.Value = TimeSpan.Zero;
        skipGoldPrice.Value = 0;
        arrived.Value = true;
    }

    void SetGoldPrice(TimeSpan left) => skipGoldPrice.Value = arrived.Value ? 0 : Prices.SkipDelivery(globals, left);
}
