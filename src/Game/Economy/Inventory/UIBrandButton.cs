using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>A maker's logo that chooses its parts, and counts the new ones.</summary>
public sealed class UIBrandButton : Component
{
    UIToggle _toggle = null!;
    Image _brandImage = null!, _emblem = null!;
    Badge _notification = null!;
    Action<string>? _select;

    /// <summary>In lower case.</summary>
    public string Brand { get; private set; } = "";

    public int NewParts { get => _notification.Count; set => _notification.Count = value; }

    public void Show(string brand, Action<string> select)
    {
        (Brand, _select) = (brand, select);
        Object.Name = brand;
        _brandImage.Sprite = Platform.Ui.FindSprite("makers/" + brand);
        // Parts bear it.
        _emblem.Sprite = Platform.Ui.FindSprite("brands/" + brand);
    }

    /// <summary>Shows it as the chosen one, without a click. The arrows go on from there.</summary>
    public void Light()
    {
        _toggle.SetWithoutNotice(true);
        Platform.Ui.Focus.Current = _toggle;
    }

    protected override void OnWake() => _toggle.ValueChanged += isOn =>
    {
        if (isOn)
            _select?.Invoke(Brand);
    };
}
