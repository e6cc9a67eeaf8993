/*
 * Shows a category's name and icon and follows the icon key while the cell holds that category, so
 * a lock that comes or goes recolours the cell without a new list.
 */
using Drayline.UI;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.Customization;

public sealed class UIMainSelectionScrollViewCell : UICustomizationCell<IUICustomizationCategory>
{
    Text _categoryName = null!;
    Image _categoryIcon = null!;

    public override string Name => Translation.Text(LookNames.CategoryTerm(Data.Key));

    public override void ResetData(IUICustomizationCategory category)
    {
        // Comes first because it clears Bindings: a subscription added earlier would end here.
        base.ResetData(category);
        _categoryName.Term = LookNames.CategoryTerm(category.Key);
        category.IconKey.Subscribe(key =>
        {
            _categoryIcon.Sprite = Object.GetAbove<AssetSpritesCacheAssets>()!.GetSpriteByName(key);
            _categoryIcon.Colour = _categoryName.Colour = Colour.Parse(key == PartsCategory.LockedIconKey ? "steel400" : "chrome100");
        }).AddTo(Bindings);
    }
}
