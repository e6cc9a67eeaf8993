/*
 * Runs one part of the truck as a category of the menu: variants are tried on the truck, and the
 * one on show can go into the cart. Init comes first, since the other calls read its facade. While
 * the category is closed the truck is kept at the chosen variant, which is the cart's or else the
 * real one. Open suspends that so the player can browse, and Close puts the chosen variant back.
 */
using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Customization;

/// <summary>One of the six parts: shows its variants from near, or says why it is locked.</summary>
public sealed class PartsCategory(UIPartsVariantsScrollView partVariants, CustomizablePart part) : IUICustomizationCategory
{
    public const string LockedIconKey = "lock";

    readonly CompositeDisposable _bindings = [];
    readonly Value<bool> _canAddSelectedToCart = new(false);
    readonly Value<string> _iconKey = new(part.ToString());
    CarPartsDataFacade _facade = null!;
    bool _isOpen;

    public CustomizablePart Part => part;
    public string Key { get; } = part.ToString();
    public ReadOnlyReactiveProperty<string> IconKey => _iconKey;
    public bool CanCustomize { get; private set; }
    public MenuState PreferredState => MenuState.PartVariants;

    IPartsModel Parts => _facade.PartsModel;

    public void Init(CarPartsDataFacade facade)
    {
        _bindings.Clear();
        (_facade, _isOpen) = (facade, false);
        // Worked out once per Init, so a change in what the truck allows shows only after the next
        // one.
        CanCustomize = Parts.IsCustomizable && Parts.CanCustomizePart(part);
        _iconKey.Value = CanCustomize ? Key : LockedIconKey;

        // Speaks at once, so Init itself brings the truck to the chosen variant and sets the flag.
        facade.ObserveChosenVariant(part).Subscribe(chosen =>
        {
            // While its list is open the truck shows what is selected there.
            if (!_isOpen)
                facade.ShowVariant(part, chosen);
            UpdateCanAdd();
        }).AddTo(_bindings);
        // Trying a variant changes only the visual part, which the stream above does not report.
        Parts.VisualParts.ObserveReplace.Where(change => change.Key == part).Subscribe(_ => UpdateCanAdd()).AddTo(_bindings);
    }

    public Observable<bool> CanAddSelectedToCart() => _canAddSelectedToCart;

    public void Open()
    {
        _isOpen = true;
        partVariants.Show(part, _facade.ChosenVariant(part));
        // The camera type changes only if LookAt returns true; without a camera manager the list
        // opens all the same.
        if (GarageCameraManager.Instance is { } cameras && cameras.CustomizationCamera.LookAt(part))
            cameras.SetCameraType(GarageCameraType.Customization);
    }

    public void Close()
    {
        _isOpen = false;
        // Takes back a variant that was tried but not added: with 3 in the cart and 5 on show, 3
        // returns.
        _facade.ShowVariant(part, _facade.ChosenVariant(part));
        GarageCameraManager.Instance?.ReturnToOrbit();
    }

    public void ShowCantCustomizeMessage(Transform entry) => Managers.Windows.GetWindow<HintWindow>().ShowHintAbove(
        Parts.IsCustomizable
            ? Translation.Text("Customization/AvailableOnTier", new Dictionary<string, string> { ["Tier"] = $"{(int)CustomizationUtils.GetMinTier(part)}" })
            : LocalizationTerms.Customization.NotCustomizable,
        entry);

    public void AddSelectedToCart() => _facade.CartModel.Add(part, Parts.VisualParts[part]);

    public void Dispose() => _bindings.Clear();

    void UpdateCanAdd()
    {
        var shown = Parts.VisualParts[part];
        // With 0 real and 2 in the cart, 1 can be added but 0 and 2 cannot. An empty cart gives
        // null, which differs from any number.
        _canAddSelectedToCart.Value = shown != Parts.RealParts[part] && shown != _facade.CartVariant(part);
    }
}
