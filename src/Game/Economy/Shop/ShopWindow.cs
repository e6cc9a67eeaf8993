/*
 * Lays the shop's sections in a row that snaps to one of them. Toggles, wheel and outside callers
 * all go through FocusOnTab; when the snap's target changes, ShowCurrentTab lights the matching
 * toggle and raises TabChanged. Offers can run out while the window is open, so their section may
 * vanish, and navigation therefore looks only at ShownSections.
 */
using Drayline.UI.Helpers.ScrollView;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI.Windows;

/// <summary>The sections of the shop side by side. The tabs move the row, and follow it when it is dragged.</summary>
public sealed class ShopWindow : Window
{
    readonly List<AbstractShopSection> _sections = [];
    readonly List<UIShopToggle> _toggles = [];
    ScrollSnap _scrollSnap = null!;
    SceneObject _alert = null!;
    Localized _alertLabel = null!;
    Badge _chestsNotification = null!;

    public event Action<ShopTab>? TabChanged;

    public override string LocalizedName => "Windows/Shop/Title";
    public UIButton FreeChestButton => Chests.FreeChestButton;

    /// <summary>Dragging and the wheel; the tabs work either way.</summary>
    public bool EnableSwipe { get => Scroll.DragEnabled; set => Scroll.DragEnabled = value; }

    UIOffersCarousel Carousel => _sections.Find(static section => section.Tab == ShopTab.Offers)!.Get<UIOffersCarousel>()!;
    UIShopSectionChests Chests => _sections.OfType<UIShopSectionChests>().First();
    CustomScrollRect Scroll => (CustomScrollRect)_scrollSnap.ScrollRect;
    AbstractShopSection? Current => _scrollSnap.Target?.Object.Get<AbstractShopSection>();
    /// <summary>
    /// Built anew at each call, so an index into it counts visible pages only.
    /// </summary>
    List<AbstractShopSection> ShownSections => _sections.FindAll(static section => section.Object.ActiveSelf);

    /// <summary>A tab that is not there leaves the row where it is.</summary>
    public void FocusOnTab(ShopTab tab, ScrollSnapFocusType focusType)
    {
        if (ShownSections.Find(section => section.Tab == tab) is { } wanted)
            _scrollSnap.FocusTarget(wanted.Transform, focusType);
    }

    public void SetTab(ShopTab tab) => FocusOnTab(tab, ScrollSnapFocusType.Immediate);

    public void SetHighlightedOffer(string? offerId) => Carousel.HighlightOffer(offerId);

    /// <summary>
    /// Call it after the tab has been set: ShowCurrentTab switches the alert off whenever the
    /// snap's target changes.
    /// </summary>
    public void ShowNotEnoughMessage(ShopTab tab)
    {
        // Its movement plays each time it is switched on.
        _alert.ActiveSelf = false;
        _alertLabel.Term = tab == ShopTab.Cash ? "Windows/NotEnoughMoney/Title" : "Windows/NotEnoughGold/Title";
        _alert.ActiveSelf = tab is ShopTab.Cash or ShopTab.Gold;
    }

    protected override void OnWake()
    {
        foreach (var toggle in _toggles)
            toggle.Selected += () => FocusOnTab(toggle.Tab, ScrollSnapFocusType.Lerp);
        _scrollSnap.TargetChange += _ => ShowCurrentTab();
        Scroll.WheelTurned += TurnPage;
        Carousel.OfferEnded += DropEndedOffers;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _alert.ActiveSelf = false;
        // Has to come before the first tab is chosen, since it settles whether the offers are
        // among the shown sections.
        UpdateOffers();
        SetTab(ShownSections[0].Tab);
        // Called outright, so that toggle and listeners are right even if the snap's target did
        // not change.
        ShowCurrentTab();
        EnableSwipe = true;
        // A free chest counts as one from below one second on: with 0 seconds left and 2 loyalty
        // rewards ready the badge shows 3.
        Bind(Managers.Player.SecondsToNextFreeChest, seconds => _chestsNotification.Count = (seconds < 1 ? 1 : 0) + LoyaltyExtractDataHelper.ReadyCount);
    }

    void UpdateOffers()
    {
        Carousel.UpdateOffers(_manager.LastWindow.Select(window => window == this));
        // The offers' toggle goes and comes with their section, or it would lead nowhere.
        _toggles.Find(static toggle => toggle.Tab == ShopTab.Offers)!.Object.ActiveSelf = Carousel.Object.ActiveSelf;
    }

    /// <summary>The player stays on the tab, unless it has gone with the last offer.</summary>
    void DropEndedOffers()
    {
        UpdateOffers();
        // Current may still be the section just hidden, hence the check of ActiveSelf before its
        // tab is used.
        SetTab(Current is { Object.ActiveSelf: true } section ? section.Tab : ShopTab.Chest);
    }

    void ShowCurrentTab()
    {
        if (Current is not { Tab: var tab })
            return;
        // Light raises no Selected; otherwise a dragged row would be told to scroll by its own
        // toggle.
        _toggles.Find(toggle => toggle.Tab == tab)?.Light();
        _alert.ActiveSelf = false;
        TabChanged?.Invoke(tab);
    }

    void TurnPage(PointerData wheel)
    {
        var sections = ShownSections;
        // A positive wheel step goes back: from index 2 to 1, whatever its size, as only the sign
        // counts. Beyond either end ElementAtOrDefault gives null, and the row stays.
        if (EnableSwipe && sections.ElementAtOrDefault(sections.IndexOf(Current!) - Math.Sign(wheel.Scroll.Y)) is { } next)
            FocusOnTab(next.Tab, ScrollSnapFocusType.Lerp);
    }
}
