/*
 * Lists what is in the cart and sells it all at once. Init copies the items into _items, and the
 * cart's events then carry each change over; the count and the height follow that copy, while the
 * price follows cart.Cost. A click on a buy button runs Buy, which asks the player, and after a
 * yes Pay, which opens the shop when money is short. Dispose the result of Init before calling it
 * again, or two sets of subscriptions write to the same list.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Economy;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

/// <summary>The cart: a line for each item, which a click takes out, and the button that buys them all.</summary>
public sealed class UICustomizationCartScrollView : AbstractScrollView<UICustomizationCartScrollViewCell, ICartItem>
{
    /// <summary>Of a line with its gap. Half of one more shows that the list goes on.</summary>
    const float LineHeight = 74, MostLines = 4.5f;

    readonly ReactiveList<ICartItem> _items = [];
    UIButton _buyForGoldButton = null!, _buyForCashButton = null!;
    Text _itemCount = null!, _cashTotal = null!, _goldTotal = null!;
    bool _isBuying;

    /// <summary>None while the cart is empty or hidden.</summary>
    public UIButton? BuyButton => Array.Find([_buyForCashButton, _buyForGoldButton], static button => button.IsRunning);

    /// <summary>Follows the cart until the result is disposed.</summary>
    public IDisposable Init(ICustomizationCart cart)
    {
        // Emptied first, so that lines from an earlier cart do not stay.
        _items.Clear();
        _items.AddRange(cart.Items);
        ResetData(_items);
        return Disposable.Combine(
            cart.ObserveAdd.Subscribe(item =>
            {
                _items.Add(item);
                // The component has to be on the scroll rect, or adding an item throws.
                ScrollRect.Get<ScrollToNewest>()!.Scroll();
            }),
            cart.ObserveRemove.Subscribe(item => _items.Remove(item)),
            cart.ObserveReset.Subscribe(_ => _items.Clear()),
            cart.ObserveReplace.Subscribe(change => _items[_items.IndexOf(change.Old)] = change.New),
            _items.ObserveCount.Subscribe(ShowCount),
            cart.Cost.Subscribe(ShowTotal),
            _buyForCashButton.WhenClicked(() => Buy(cart)),
            _buyForGoldButton.WhenClicked(() => Buy(cart)));
    }

    protected override void _OnCellClick(ICartItem item)
    {
        base._OnCellClick(item);
        // Only a request: the line goes when the cart reports the removal through ObserveRemove.
        item.RequestRemove();
    }

    /// <summary>
    /// Three items make 3 * 74 = 222 high, ten stop at 4.5 * 74 = 333. At zero the whole object is
    /// switched off.
    /// </summary>
    void ShowCount(int count)
    {
        Object.ActiveSelf = count > 0;
        _itemCount.Text = $"{count}";
        ScrollRect.RectTransform.Height = MathF.Min(count, MostLines) * LineHeight;
    }

    /// <summary>
    /// Any gold in the total selects the gold button, even if cash is due as well. Both labels get
    /// the text, so the button that shows has the right one.
    /// </summary>
    void ShowTotal(ItemCost total)
    {
        _buyForCashButton.Object.ActiveSelf = total.Gold == 0;
        _buyForGoldButton.Object.ActiveSelf = total.Gold > 0;
        _cashTotal.Text = _goldTotal.Text = LookNames.OnButton(total);
    }

    async Task Buy(ICustomizationCart cart)
    {
        // Drops clicks on either button while the question is open or the purchase runs. The
        // finally below frees the buttons again even if one of them throws.
        if (_isBuying)
            return;
        _isBuying = true;
        try
        {
            if (await Managers.Dialogs.ShowCharacterQuestionWindow(Question(cart.Cost.CurrentValue)))
                await Pay(cart);
        }
        finally
        {
            _isBuying = false;
        }
    }

    static Message Question(ItemCost total) => new()
    {
        Header = "Customization/BuyMessage/Title",
        Term = "Customization/BuyMessage/Text",
        Character = Characters.Type.Durir,
        AnswerPositive = Translation.Text("SimpleActions/Buy"),
        TextParamsNamed = { ["cost"] = LookNames.Of(total) },
    };

    static async Task Pay(ICustomizationCart cart)
    {
        // Held until the method ends, also on an exception, and so still up while the shop tab is
        // opened.
        using var waiting = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        var result = await cart.BuyAsync();
        if (result == BuyResult.NotEnoughCash)
            MenuEventHelper.ShowShopCashTab(true);
        else if (result == BuyResult.NotEnoughGold)
            MenuEventHelper.ShowShopGoldTab(true);
        // Missing money sounds too; only an internal error is silent.
        if (result != BuyResult.InternalError)
            UISounds.Play(SoundsEnum.ClickBuy);
    }
}
