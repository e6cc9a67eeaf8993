/*
 * Walks the player through levels held in _menuState: from the main row to part variants, to paint
 * types, colours and a custom colour, or to decal types and variants. A click leads one level down
 * and GoUp one level back, while the bindings made in OnActivate redraw title, tabs, highlight and
 * caption. OnWake makes the categories, and InitCategories gives them facades over the look, cart
 * and view of this visit. The cart button hands the choice to the open category. OnDeactivate
 * undoes the visit and resets the look, so both must run in pairs.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Customization;
using Drayline.Economy;
using Drayline.UI.Dialogs;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// Parts, paint and decals of the selected truck. Every choice shows on it at once; what the player likes goes into the cart, and
/// all else comes off when its level is left.
/// </summary>
public sealed class CustomizationWindow : Window
{
    /// <summary>Seconds: the highlight waits until the row has come to rest.</summary>
    const float SelectionDelay = 0.5f, SelectionFadeTime = 0.25f;

    /// <summary>
    /// Also the order of the part entries in the main row, where they follow decals and paint.
    /// </summary>
    static readonly CustomizablePart[] _partOrder =
    [
        CustomizablePart.Wheels, CustomizablePart.Tubes, CustomizablePart.Lights,
        CustomizablePart.Cabine, CustomizablePart.Mirrors, CustomizablePart.Bumper,
    ];

    UIMainSelectionScrollView _uiMainSelection = null!;
    UIPaintTypesScrollView _uiPaintTypes = null!;
    UIPaintColorsScrollView _uiPaintColors = null!;
    UIPaintCustomScrollView _uiPaintCustom = null!;
    UIPartsVariantsScrollView _uiPartVariants = null!;
    UIDecalTypesScrollView _uiDecalTypes = null!;
    UIDecalVariantsScrollView _uiDecalVariants = null!;
    UIButton _buttonAddToCart = null!;
    UICustomizationCartScrollView _uiCustomizationCart = null!;
    UIDecalLayersScrollView _uiDecalLayers = null!;
    UIDecalLayerHandleView _uiDecalLayerHandleView = null!;
    UIParkedScrollView _parked = null!;
    CanvasGroup _selection = null!;
    SceneObject _cartPlace = null!, _parkedShade = null!, _captionPlate = null!;
    Localized _title = null!;
    Text _caption = null!;

    readonly Value<MenuState> _menuState = new(MenuState.MainSelection);
    readonly Value<IUICustomizationCategory?> _selectedCategory = new(null);
    /// <summary>
    /// Giving either one a new value disposes the one before, so at most one colour is listened to
    /// and one input block is held.
    /// </summary>
    readonly SerialDisposable _selectedColour = new(), _cameraBlock = new();
    IUIBaseCustomizationWindowScrollView[] _lists = [];
    IUICustomizationCategory[] _categories = [];
    ICustomizationModel? _look;
    CarPaintDataFacade _paints = null!;
    Tween? _selectionFade;
    bool _isAskingToLeave, _isOpeningParked;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
    public override string LocalizedName => "Customization/Title";

    public MenuState MenuState => _menuState.Value;

    /// <summary>None until the window has been shown.</summary>
    public CarDecalsDataFacade? DecalEditor { get; private set; }

    /// <summary>
    /// Relies on one list naming the present level Active in its StatesMap. A new MenuState without
    /// such a list makes this null, and OnUpdate would then fail on it.
    /// </summary>
    IUIBaseCustomizationWindowScrollView ActiveList => FindList(ScrollState.Active)!;

    public override bool OnBackKey()
    {
        SimpleBackButtonAction();
        return true;
    }

    public void SimpleBackButtonAction()
    {
        if (MenuState == MenuState.MainSelection)
            Leave().RunLogged();
        else
            GoUp();
    }

    protected override void OnWake()
    {
        _lists = [_uiMainSelection, _uiPaintTypes, _uiPaintColors, _uiPaintCustom, _uiPartVariants, _uiDecalTypes, _uiDecalVariants];
        // All part categories share one list view; each differs only in its part.
        _categories = [new DecalCategory(_uiDecalTypes), new PaintCategory(_uiPaintTypes, _menuState), .. _partOrder.Select(part => new PartsCategory(_uiPartVariants, part))];

        _uiMainSelection.ClickEvent += OnMainSelectionClicked;
        _uiPaintTypes.ClickEvent += OnPaintTypesClicked;
        _uiPaintColors.ClickEvent += OnPaintColorsClicked;
        _uiDecalTypes.ClickEvent += OnDecalTypesClicked;
        _uiPartVariants.ClickEvent += _ => TakeByKey();
        _parked.ClickEvent += OnParkedClicked;
        foreach (var list in _lists)
            list.WayOut = FindWayOut;
        // This handler calls ShowSelection itself, after the paint has been tried on.
        _uiPaintColors.SelectEvent += OnPaintColorsSelect;
        _uiMainSelection.SelectEvent += ShowSelection;
        _uiPaintTypes.SelectEvent += ShowSelection;
        _uiPartVariants.SelectEvent += ShowSelection;
        _uiDecalTypes.SelectEvent += ShowSelection;
        _uiDecalVariants.SelectEvent += ShowSelection;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _manager.GetWindow<TopPanel>().SetBackButtonAction(SimpleBackButtonAction);
        (_menuState.Value, _selectedCategory.Value) = (MenuState.MainSelection, null);
        foreach (var list in _lists)
            new ScrollViewAnimator(list, _menuState, list == _uiMainSelection ? ScrollState.Active : ScrollState.Closed).AddTo(ActivateDisposables);
        if (GarageSceneController.Instance?.GetCurrentCarView is not { CarModel.CustomizationModel: { } look } view)
        {
            // Posted, so that the home menu opens after this activation and not from within it.
            // _look stays null for such a visit.
            Platform.Loop.Post(MenuEventHelper.ShowHomeMenu);
            return;
        }

        _look = look;
        if (GarageCameraManager.Instance is { } cameras)
        {
            cameras.HoldOrbit(true);
            cameras.CustomizationCamera.SetTarget(view);
            cameras.DecalLayerCustomizationCamera.SetTarget(view);
        }
        // Must come before the main row gets the categories: DecalCategory.CanCustomize, for one,
        // reads the facade that Init hands over.
        var decals = InitCategories(look, view);
        _uiMainSelection.Init(_categories);
        _uiCustomizationCart.Init(look.Cart).AddTo(ActivateDisposables);
        _uiDecalLayers.Init(decals).AddTo(ActivateDisposables);
        _uiDecalLayerHandleView.Init(decals, look.CostProvider).AddTo(ActivateDisposables);

        Bind(_menuState, ShowLevel);
        // Every edit of a layer sends a new value. Only the passage between none and some matters
        // here, else each drag step would set the panels and the focus again.
        Bind(decals.SelectedDecalLayer.Select(static layer => layer is not null).DistinctUntilChanged(), ShowEditing);
        // Switch listens to the latest category only, and no category counts as false. The pattern
        // takes in all three levels before the && applies, so canAdd is needed at each of them.
        // Decals always answer false, so this button never shows for them.
        Bind(
            _selectedCategory.Select(static category => category?.CanAddSelectedToCart() ?? Observable.Return(false)).Switch().CombineLatest(
                _menuState, static (canAdd, level) => canAdd && level is MenuState.PartVariants or MenuState.PaintColors or MenuState.PaintCustom),
            canAdd =>
            {
                // Set before the caption, which reads this flag to decide whether to add the
                // price.
                _buttonAddToCart.Object.ActiveSelf = canAdd;
                ShowCaption();
            });
        OnClick(_buttonAddToCart, OnAddToCartButtonClicked);
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        // Null disposes what is held but keeps both holders usable for the next visit, which
        // disposing them would not.
        _selectedColour.Disposable = _cameraBlock.Disposable = null;
        _selectionFade?.Kill();
        foreach (var category in _categories)
            category.Dispose();
        GarageCameraManager.Instance?.ReturnToOrbit();
        GarageCameraManager.Instance?.HoldOrbit(false);
        // The cart stays, and is shown again at the next visit.
        _look?.Reset();
        _look = null;
    }

    protected override void OnUpdate()
    {
        var isFlying = GarageCameraManager.Instance is { CustomizationCamera.IsCameraOnAWayToPart: true };
        // "is not null" binds tighter than "!=", so this compares flying with being blocked. The
        // block is thus set once when a flight begins and lifted once when it ends, not renewed in
        // each update.
        if (isFlying != _cameraBlock.Disposable is not null)
            _cameraBlock.Disposable = isFlying ? GlobalWindowBlockerDisposable.SetBlock(_manager) : null;

        // A button that goes, as the cart's after a purchase, leaves the keyboard to the layer or the list.
        if (Platform.Ui.Focus.Current is not null)
            return;
        if (DecalEditor is { HasSelection: true })
            _uiDecalLayerHandleView.TakeFocus();
        else
            ActiveList.TakeFocus();
    }

    CarDecalsDataFacade InitCategories(ICustomizationModel look, GarageCarView view)
    {
        var decals = DecalEditor = new CarDecalsDataFacade(Managers.Player.CarDecalCategoriesModel, look.DecalsModel, look.Cart, view).AddTo(ActivateDisposables);
        var parts = new CarPartsDataFacade(look.PartsModel, look.Cart, view);
        _paints = new(look.PaintModel, look.Cart, view);
        _uiDecalVariants.Init(decals);
        _uiPaintColors.Init(_paints);
        _uiPartVariants.Init(parts);
        // Each category takes the facade of its own kind. A new kind needs a line here, or it
        // keeps none.
        foreach (var category in _categories)
        {
            (category as DecalCategory)?.Init(decals);
            (category as PaintCategory)?.Init(_paints);
            (category as PartsCategory)?.Init(parts);
        }
        return decals;
    }

    IUIBaseCustomizationWindowScrollView? FindList(ScrollState state) => Array.Find(_lists, list => list.StatesMap.GetValueOrDefault(MenuState) == state);

    // The ways between the levels

    void OnMainSelectionClicked(IUICustomizationCategory category)
    {
        // A click that comes in while another level is open is dropped; the other click handlers
        // keep the same rule.
        if (MenuState != MenuState.MainSelection)
            return;
        if (!category.CanCustomize)
        {
            category.ShowCantCustomizeMessage(_uiMainSelection.SelectedCell!);
            return;
        }
        // The category goes first, because ShowLevel reads its key for every level but the main
        // one and would fail on null. Open fills the list before the level shows it.
        _selectedCategory.Value = category;
        category.Open();
        _menuState.Value = category.PreferredState;
    }

    void OnPaintTypesClicked(CarPaintModel paint)
    {
        if (MenuState != MenuState.PaintTypes)
            return;
        // The first match wins, so the chosen paint goes before the real one. With chosen type A
        // colour 4 and real type A colour 2, type A opens at 4; a type that neither has opens at
        // 0.
        PaintData?[] known = [_paints.ChosenPaint, _paints.PaintModel.RealPaint.CurrentValue];
        _uiPaintColors.Show(paint.CarPaintType, Array.Find(known, one => one?.PaintType == paint.CarPaintType)?.ColorIndex ?? 0);
        _menuState.Value = MenuState.PaintColors;
    }

    void OnPaintColorsSelect(PaintColor colour)
    {
        if (colour.IsCustom)
            colour.CustomColor.Value = _paints.TruckColour;
        // Listening goes on after the selection, so that each change made at the custom level is
        // tried on as well.
        _selectedColour.Disposable = colour.CustomColor.Subscribe(_ => _paints.PaintModel.SetCurrentPaint(colour.Paint));
        ShowSelection(colour);
    }

    void OnPaintColorsClicked(PaintColor colour)
    {
        if (MenuState != MenuState.PaintColors)
            return;
        if (!colour.IsCustom)
        {
            TakeByKey();
            return;
        }
        _uiPaintCustom.Show(colour);
        _menuState.Value = MenuState.PaintCustom;
    }

    void OnDecalTypesClicked(DecalTypeFacade type)
    {
        if (MenuState != MenuState.DecalTypes)
            return;
        _uiDecalVariants.Show(type.CategoryId, 0);
        _menuState.Value = MenuState.DecalVariants;
    }

    /// <summary>The open entry leads back to its level; another one is opened from there at once.</summary>
    void OnParkedClicked(ParkedEntry entry)
    {
        if (entry.Locked is { } locked)
        {
            locked.ShowCantCustomizeMessage(_parked.CellOf(entry));
            return;
        }
        // Must come before Open: a click handler acts only at its own level, which is the one
        // above.
        GoUp();
        // Keeps TakeByKey from putting something into the cart while the entry is being opened.
        _isOpeningParked = true;
        if (!entry.IsOpen)
            entry.Open();
        _isOpeningParked = false;
    }

    /// <summary>The arrows have tried it on already, so Return on a cell means to have it. A tab of the column only tries.</summary>
    void TakeByKey()
    {
        if (Platform.Ui.Focus.IsShown && !_isOpeningParked && _buttonAddToCart.Object.ActiveSelf)
            OnAddToCartButtonClicked();
    }

    void OnAddToCartButtonClicked()
    {
        var category = _selectedCategory.Value ?? throw new InvalidOperationException("Can't add to cart nothing. Selected category is null");
        // Adding precedes closing, since a category may put back on closing whatever the cart does
        // not hold, as DecalCategory does. The category stays selected afterwards; the button goes
        // because the main level is not among those that allow it.
        category.AddSelectedToCart();
        category.Close();
        _selectedColour.Disposable = null;
        _menuState.Value = MenuState.MainSelection;
    }

    void GoUp()
    {
        switch (MenuState)
        {
            case MenuState.PaintCustom:
                // The level changes first, because FadeSelection shows no highlight while it is
                // still PaintCustom.
                _menuState.Value = MenuState.PaintColors;
                OnPaintColorsSelect(_uiPaintColors.GetSelectedCellData()!);
                break;
            case MenuState.PaintColors:
                // Dropped before the reset, else a later change of the custom colour would put the
                // tried paint back on.
                _selectedColour.Disposable = null;
                _paints.ResetPaintToCartValueOrDefault();
                _menuState.Value = MenuState.PaintTypes;
                break;
            case MenuState.DecalVariants:
                _menuState.Value = MenuState.DecalTypes;
                break;
            // Part variants, paint types and decal types all lie directly below the main row, so
            // only here is the category closed. Leaving DecalVariants keeps it open, and with it
            // the layers being tried.
            default:
                _selectedCategory.Value?.Close();
                _menuState.Value = MenuState.MainSelection;
                break;
        }
    }

    async Task Leave()
    {
        if (_isAskingToLeave)
            return;
        if (_look?.Cart is { IsEmpty.CurrentValue: false } cart)
        {
            var question = new Message { Header = "Customization/CartIsNotEmpty/Title", Term = "Customization/CartIsNotEmpty/Text" };
            // A second press of Back while the question is open does nothing. The flag is cleared
            // in the finally block, so a failing dialog does not lock the player in.
            _isAskingToLeave = true;
            try
            {
                if (!await Managers.Dialogs.ShowCharacterQuestionWindow(question, WindowPriority.Dialogs))
                    return;
            }
            finally
            {
                _isAskingToLeave = false;
            }
            // Only a confirmed leave gets here with a filled cart. The local is used because _look
            // may have become null during the wait.
            cart.Clear();
        }
        MenuEventHelper.ShowHomeMenu();
    }

    /// <summary>The arrows lead up to the cart, and past the first entry to the tab from which the list was opened. Else they stay in the row.</summary>
    Control? FindWayOut(Vector2 side)
    {
        if (side.Y > 0)
            return _buttonAddToCart.IsRunning ? _buttonAddToCart : _uiCustomizationCart.BuyButton;
        // Down gives null. Left gives the open tab, or the present control when there is no tab;
        // right always gives the present control, which keeps the focus where it is.
        return side.X == 0 ? null : (side.X < 0 ? _parked.OpenTab : null) ?? Platform.Ui.Focus.Current;
    }

    // What is shown round the lists

    void ShowLevel(MenuState level)
    {
        _uiDecalLayers.Active.Value = _uiDecalLayerHandleView.Active.Value = level is MenuState.DecalTypes or MenuState.DecalVariants;
        _title.Term = level == MenuState.MainSelection ? LocalizedName : LookNames.CategoryTerm(_selectedCategory.Value!.Key);
        _parked.Show(FindList(ScrollState.PreStash), ActiveList);
        // Read after Show, which may have changed whether the tabs are visible.
        _parkedShade.ActiveSelf = _parked.Object.ActiveSelf;
        ShowSelection(level);
    }

    /// <summary>The panel of a layer takes the place of the cart, and the keyboard stays with it.</summary>
    void ShowEditing(bool isEditing)
    {
        _cartPlace.ActiveSelf = _parked.TakesFocus = !isEditing;
        if (!isEditing)
            ActiveList.TakeFocus();
        ShowCaption();
    }

    /// <summary>
    /// The argument is ignored; being generic lets one method serve lists with different cell data.
    /// </summary>
    void ShowSelection<T>(T _)
    {
        FadeSelection();
        ShowCaption();
    }

    void FadeSelection()
    {
        // The old fade must stop first, or it would go on raising the alpha that is set to 0 here.
        _selectionFade?.Kill();
        _selection.Alpha = 0;
        if (MenuState == MenuState.PaintCustom || ActiveList.SelectedCell is not { } cell)
            return;
        // As a child of the cell, the highlight moves along with it.
        _selection.Transform.SetParent(cell);
        // Full strength comes 0.5 + 0.25 = 0.75 seconds after the last selection, as each new one
        // starts the wait again.
        _selectionFade = _selection.FadeTo(1, SelectionFadeTime).After(SelectionDelay);
    }

    /// <summary>The name of what is being tried, and its price while it could go into the cart.</summary>
    void ShowCaption()
    {
        if (_look?.CostProvider is not { } prices)
            return;
        // The price comes as a function, so it is looked up only while the button is there.
        string Priced(string name, Func<ItemCost> price) => _buttonAddToCart.Object.ActiveSelf ? $"{name}   {LookNames.Of(price())}" : name;
        // A guard covers all levels named in its arm. When it fails the text is empty, as for
        // decal variants with a layer selected, and the plate is hidden below.
        _caption.Text = MenuState switch
        {
            MenuState.PartVariants when _uiPartVariants.GetSelectedCellData() is { } part =>
                Priced(part.ToString(), () => prices.GetPartVariantCost(part.Part, part.Variant)),
            MenuState.PaintColors or MenuState.PaintCustom when _uiPaintColors.GetSelectedCellData() is { } colour =>
                Priced(LookNames.Of(colour.Paint), () => prices.GetRepaintCost(colour.PaintType, colour.ColorIndex)),
            MenuState.DecalVariants when DecalEditor is { HasSelection: false } => Translation.Text("Customization/Editor/ChooseDecal"),
            _ => "",
        };
        _captionPlate.ActiveSelf = _caption.Text != "";
    }
}
