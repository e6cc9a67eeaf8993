namespace Drayline.UI.Windows;

/// <summary>Makes the toggle on its object a tab of the shop.</summary>
public sealed class UIShopToggle : Component
{
    public event Action? Selected;

    public ShopTab Tab { get; set; }

    UIToggle Toggle => Get<UIToggle>()!;

    /// <summary>Shows it as the current one, without a click.</summary>
    public void Light() => Toggle.SetWithoutNotice(true);

    protected override void OnWake() => Toggle.ValueChanged += isOn =>
    {
        if (isOn)
            Selected?.Invoke();
    };
}
