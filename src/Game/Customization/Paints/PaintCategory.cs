/*
 * Joins the paint model, the cart and the list of paint types into one category of the menu. Init
 * ties it to a facade and has to come before whatever reads that. From then on one subscription
 * puts the truck back to the chosen paint when the cart changes, and another works out whether the
 * paint on show can be added.
 */
using Drayline.Config;
using Drayline.UI.Dialogs;

namespace Drayline.Customization;

/// <summary>The paint: its types, their colours, and a colour of the player's own.</summary>
public sealed class PaintCategory(UIPaintTypesScrollView paintTypes, ReadOnlyReactiveProperty<MenuState> menuState) : IUICustomizationCategory
{
    readonly CompositeDisposable _bindings = [];
    readonly Value<bool> _canAddSelectedToCart = new(false);
    CarPaintDataFacade _facade = null!;

    public string Key => "Paint";
    public ReadOnlyReactiveProperty<string> IconKey { get; } = new Value<string>("Paint");
    public bool CanCustomize => _facade.PaintModel.IsPaintable;
    public MenuState PreferredState => MenuState.PaintTypes;

    public void Init(CarPaintDataFacade facade)
    {
        // Init may run again: without this the subscriptions to the former facade would go on
        // working beside the new ones. Dispose also only clears, which leaves the collection
        // usable.
        _bindings.Clear();
        _facade = facade;
        var paints = facade.PaintModel;
        // Among the colours the truck shows the selected one.
        facade.CartModel.Paint.Where(_ => menuState.CurrentValue is not (MenuState.PaintColors or MenuState.PaintCustom))
            .Subscribe(_ => facade.ResetPaintToCartValueOrDefault()).AddTo(_bindings);
        // With an empty cart the line is null, and null != true holds, so the comparison with the
        // real paint decides alone.
        paints.CurrentPaint
            .CombineLatest(paints.RealPaint, facade.CartModel.Paint, static (shown, real, line) => !shown.LooksLike(real) && line?.PaintData.LooksLike(shown) != true)
            .Subscribe(canAdd => _canAddSelectedToCart.Value = canAdd).AddTo(_bindings);
    }

    public Observable<bool> CanAddSelectedToCart() => _canAddSelectedToCart;

    /// <summary>
    /// Starts at the type in the cart. An empty cart gives null and so the first type, while the
    /// fitted mark follows the real paint and may stand elsewhere.
    /// </summary>
    public void Open() => paintTypes.Show(
        _facade.PaintModel.AvailablePaints.Where(static paint => paint.Key != CarPaintTypeEnum.Default).OrderBy(static paint => paint.Key).Select(static paint => paint.Value),
        _facade.CartModel.Paint.CurrentValue?.PaintData.PaintType,
        _facade.ObserveChosenPaint);

    public void Close() { }

    public void ShowCantCustomizeMessage(Transform entry) => Managers.Dialogs.ShowCharacterMessageWindow(
        new Message { Term = "Customization/NotPaintable", AnswerPositive = LocalizationTerms.OK, Character = Characters.Type.Durir }).RunLogged();

    public void AddSelectedToCart() => _facade.CartModel.Add(_facade.PaintModel.CurrentPaint.CurrentValue);

    public void Dispose() => _bindings.Clear();
}
