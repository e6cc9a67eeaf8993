using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A pack of gold or cash. Its amount comes from the configuration, so it is known also while the pack is hidden.</summary>
public abstract class ButtonPack : UIStoreButton
{
    Text _textName = null!;
    Image _imagePack = null!, _glow = null!;

    /// <summary>Name of the sprite.</summary>
    public string Picture { get; set; } = "";

    /// <summary>Name of the currency's colour.</summary>
    protected abstract string Tint { get; }

    protected override void OnEnable()
    {
        base.OnEnable();
        _textName.Term = "Products/" + ProductId;
        _imagePack.Sprite = Platform.Ui.FindSprite(Picture);
        _glow.Colour = Colour.Parse(Tint).WithAlpha(0.45f);
    }
}
