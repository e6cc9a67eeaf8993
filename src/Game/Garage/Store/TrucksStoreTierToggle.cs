/*
 * Reports its tier to the callback from Init when it is switched on, and shows its state by
 * opacity and size. Switching off just dims it, so a change of tier within the group is reported
 * once, by the newly chosen toggle.
 */
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Opens the trucks of one tier.</summary>
public sealed class TrucksStoreTierToggle : Component
{
    TierPlate _tierColor = null!;
    UIToggle _toggle = null!;
    CarTierEnum _tier;
    Action<CarTierEnum>? _onSelectTier;

    public void Init(CarTierEnum shownTier, bool isSelected, ToggleGroup group, Action<CarTierEnum> selectTier)
    {
        (_tier, _onSelectTier) = (shownTier, selectTier);
        _tierColor.Tier = (int)shownTier;
        _tierColor.Text = TierConstants.GetLabel(shownTier);
        // Set without notice, so that filling the row does not call selectTier; the look is
        // therefore set by hand below.
        _toggle.SetWithoutNotice(isSelected);
        _toggle.Group = group;
        Light(isSelected);
    }

    protected override void OnEnable() => _toggle.ValueChanged += _OnValueChanged;

    protected override void OnDisable() => _toggle.ValueChanged -= _OnValueChanged;

    void _OnValueChanged(bool isOn)
    {
        Light(isOn);
        if (isOn)
            _onSelectTier?.Invoke(_tier);
    }

    void Light(bool isOn)
    {
        _tierColor.Alpha = isOn ? 1 : 0.5f;
        _tierColor.Transform.LocalScale = new(isOn ? 1.12f : 1);
    }
}
