using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Shows the running offers one at a time, and turns by itself until the player does. All are filled when it is built, so that a turn is
/// only a fade.
/// </summary>
public sealed class UIOffersCarousel : Component
{
    /// <summary>Seconds.</summary>
    const float OffersChangePeriod = 4;

    readonly CompositeDisposable _bindings = [];
    readonly List<ButtonAcceptOffer> _buttons = [];
    ButtonAcceptStarterPackOffer _starterPackTemplate = null!;
    ButtonAcceptTruckOffer _truckTemplate = null!;
    RectTransform _parentOfOfferButtons = null!;
    Lamps _offersMarks = null!;
    UIButton _arrowLeft = null!, _arrowRight = null!;

    List<OfferData> _offers = [];
    bool _turns, _isOnTop;
    float _shownFor;

    /// <summary>An offer's time has run out. It comes once; whoever hears it builds the carousel anew.</summary>
    public event Action? OfferEnded;

    /// <summary>-1 without offers.</summary>
    public int IndexOfShownOffer { get; private set; } = -1;

    /// <summary>Without offers the carousel switches itself off.</summary>
    /// <param name="isLastWindow">It turns only while nothing covers its window.</param>
    public void UpdateOffers(Observable<bool> isLastWindow)
    {
        foreach (var button in _buttons)
            button.Object.DestroyNow();
        _buttons.Clear();
        _bindings.Clear();
        _offers = [.. Managers.Player.OffersModel.AvailableOffers.CurrentValue.Where(static offer => !offer.IsEnded)];
        IndexOfShownOffer = -1;
        Object.ActiveSelf = _offers.Count > 0;
        if (_offers.Count == 0)
            return;

        _buttons.AddRange(_offers.Select(Create));
        _offersMarks.Count = _offers.Count;
        _turns = _offersMarks.Object.ActiveSelf = _arrowLeft.Object.ActiveSelf = _arrowRight.Object.ActiveSelf = _offers.Count > 1;
        ShowOffer(0, fades: false);

        // Twice as long as later, as whoever has just come looks about first.
        isLastWindow.Subscribe(isOnTop => (_isOnTop, _shownFor) = (isOnTop, -OffersChangePeriod)).AddTo(_bindings);
        _arrowLeft.WhenClicked(() => Step(-1)).AddTo(_bindings);
        _arrowRight.WhenClicked(() => Step(1)).AddTo(_bindings);
        Services.ClientServerTimer.GetReactiveDelta(_offers.Min(static offer => offer.ServerData.Expire)).AddTo(_bindings)
            .Where(static left => left < TimeSpan.Zero).Take(1).Subscribe(_ => OfferEnded?.Invoke()).AddTo(_bindings);
    }

    /// <summary>Shows that offer and stays there.</summary>
    public void HighlightOffer(string? offerId)
    {
        if (string.IsNullOrEmpty(offerId))
            return;
        _turns = false;
        if (_offers.FindIndex(offer => offer.OfferId == offerId) is >= 0 and var index)
            ShowOffer(index, fades: false);
    }

    protected override void OnUpdate()
    {
        if (_turns && _isOnTop && (_shownFor += Platform.Clock.UnscaledDeltaTime) >= OffersChangePeriod)
            ShowOffer(IndexOfShownOffer + 1, fades: true);
    }

    protected override void OnDisable() => _bindings.Clear();

    ButtonAcceptOffer Create(OfferData offer)
    {
        ButtonAcceptOffer template = offer.IAPData.Truck is null ? _starterPackTemplate : _truckTemplate;
        var button = OfferBannerInstantiator.Instantiate(template, offer.IAPData.ID, _parentOfOfferButtons);
        button.Object.Name = offer.OfferId;
        button.Object.ActiveSelf = true;
        button.UpdateOfferData(offer);
        button.ShowAtOnce(false);
        return button;
    }

    void Step(int by)
    {
        _turns = false;
        ShowOffer(IndexOfShownOffer + by, fades: true);
    }

    /// <param name="index">Goes round at both ends.</param>
    void ShowOffer(int index, bool fades)
    {
        var before = _buttons.ElementAtOrDefault(IndexOfShownOffer);
        IndexOfShownOffer = (index + _buttons.Count) % _buttons.Count;
        _offersMarks.Lit = IndexOfShownOffer + 1;
        _shownFor = 0;
        if (fades)
        {
            before?.HideAnimation();
            _buttons[IndexOfShownOffer].ShowAnimation();
        }
        else
        {
            before?.ShowAtOnce(false);
            _buttons[IndexOfShownOffer].ShowAtOnce(true);
        }
    }
}
