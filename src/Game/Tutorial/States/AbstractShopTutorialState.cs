/*
 * Sets the shop's swiping anew on each entry, before the subclass's lesson starts, so that no
 * value from an earlier lesson carries over, then finishes after that lesson.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>A lesson in the open shop.</summary>
public abstract class AbstractShopTutorialState(string name) : AbstractTutorialState(name)
{
    protected abstract bool EnableSwipe { get; }

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var shop = Managers.Windows.GetWindow<ShopWindow>();
        shop.EnableSwipe = EnableSwipe;
        FinishAfter(TutorialTask(shop));
    }

    protected abstract Task TutorialTask(ShopWindow shop);
}
