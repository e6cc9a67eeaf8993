using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Velmora.Services.ClientServer;

namespace Drayline.Store.Deliveries;

/// <summary>A truck or an upgrade on its way. It can be waited for, or had at once for gold.</summary>
public sealed class Delivery : IModel, IDisposable
{
    readonly CompositeDisposable _subscriptions = [];
    readonly Value<bool> _arrived = new(false);
    readonly Value<int> _skipGoldPrice = new(0);
    readonly Value<TimeSpan> _deliveryTimer = new(TimeSpan.Zero);
    readonly Value<TimeSpan> _timerAdCorrection = new(TimeSpan.Zero);
    readonly IPlayerFrontend _frontend;
    readonly Func<Task<bool>> _serverActionOnWatchAd;
    GlobalConfigServerData _globals = new();

    /// <param name="serverActionOnWatchAd">Has the backend shorten the delivery after a video; true when it did.</param>
    public Delivery(IClientServerTimer clock, int arriveTimeStamp, IPlayerFrontend frontend, Func<Task<bool>> serverActionOnWatchAd)
    {
        (this._frontend, this._serverActionOnWatchAd) = (frontend, serverActionOnWatchAd);
        var left = clock.GetReactiveDelta(arriveTimeStamp);
        _subscriptions.Add(left);
        _subscriptions.Add(left.CombineLatest(_timerAdCorrection, static (time, correction) => time + correction).Subscribe(Tick));
    }

    /// <summary>Speaks once, when the delivery has arrived; at once when it has already.</summary>
    public Observable<Unit> Arrived => _arrived.Where(static value => value).Take(1).AsUnitObservable();

    public bool HasArrived => _arrived.Value;

    /// <summary>Time left.</summary>
    public ReadOnlyReactiveProperty<TimeSpan> DeliveryTimer => _deliveryTimer;

    /// <summary>Gold to have it now.</summary>
    public ReadOnlyReactiveProperty<int> SkipGoldPrice => _skipGoldPrice;

    /// <summary>The clock seems to stand. Nothing in the game uses it today.</summary>
    public bool IsPausedForTutorial { get; set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        _globals = additionalConfig.Globals;
        SetGoldPrice(_deliveryTimer.Value);
    }

    /// <summary>Shows a video. Watched to its end, it takes time off the way.</summary>
    public void WatchAd() => _frontend.ShowDeliveryVideo(async () =>
    {
        if (await _serverActionOnWatchAd())
            _timerAdCorrection.Value -= TimeSpan.FromSeconds(_globals.DeliveryDecreaseTimeWithAd);
    });

    public void Dispose()
    {
        _subscriptions.Dispose();
        IsPausedForTutorial = false;
    }

    void Tick(TimeSpan left)
    {
        if (_arrived.Value || IsPausedForTutorial)
            return;
        if (left > TimeSpan.Zero)
        {
            _deliveryTimer.Value = left;
            SetGoldPrice(left);
            return;
        }
        _deliveryTimer.Value = TimeSpan.Zero;
        _skipGoldPrice.Value = 0;
        _arrived.Value = true;
    }

    void SetGoldPrice(TimeSpan left) => _skipGoldPrice.Value = _arrived.Value ? 0 : Prices.SkipDelivery(_globals, left);
}
