using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The panel of a component. Only the selected one can be used.</summary>
public sealed class UIUpgradeTypeStagesScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    UIUpgradeStages _upgradeStages = null!;
    CanvasGroup _group = null!;

    public override Transform AnimationTarget => Transform;

    public UIPurchaseBlock PurchaseBlock => _upgradeStages.PurchaseBlock;

    // Where lessons point to.
    public UIImportSlots ImportSlots => _upgradeStages.ImportSlots;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton BuyForCashButton => PurchaseBlock.ButtonBuyForCash;
    public UIButton BuyForGoldButton => PurchaseBlock.ButtonBuyForGold;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton DeliverButton => PurchaseBlock.ButtonDeliver;

    public override void ResetData(UpgradeType data)
    {
        base.ResetData(data);
        Object.Name = data.ComponentType.ToString();
        _group.Alpha = data.IsSelected ? 1 : 0.5f;
        _group.Interactable = data.IsSelected;
        _upgradeStages.UpdateStages(data.ComponentType, data.IsSelected);
        _upgradeStages.AfterUpgrade = data.OnUpgrade;
    }
}
