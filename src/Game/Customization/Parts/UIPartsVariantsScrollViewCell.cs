/*
 * Draws one variant as a cell: the part's icon, a name, and a mark that follows IsFitted for as
 * long as the cell's Bindings last.
 */
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Customization;

public sealed class UIPartsVariantsScrollViewCell : UICustomizationCell<PartVariant>
{
    Image _icon = null!;
    Text _name = null!;
    SceneObject _fittedMark = null!;

    public override string Name => Data.ToString();

    public override void ResetData(PartVariant variant)
    {
        base.ResetData(variant);
        _icon.Sprite = Object.GetAbove<AssetSpritesCacheAssets>()!.GetSpriteByName(variant.Part.ToString());
        _name.Text = Name;
        // Tied to Bindings, so the subscription ends when those are disposed.
        variant.IsFitted.Subscribe(isFitted => _fittedMark.ActiveSelf = isFitted).AddTo(Bindings);
    }
}
