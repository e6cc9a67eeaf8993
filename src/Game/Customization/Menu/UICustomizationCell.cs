using System.Numerics;
using Velmora.Engine.Tweens;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

/// <summary>A cell of one of the menu's rows. The selected one stands out.</summary>
public abstract class UICustomizationCell<TData> : AbstractClickableWithoutButtonScrollViewCell<TData>
{
    const float GrowTime = 0.1f;

    Tween? _growth;

    /// <summary>What the player reads for its entry.</summary>
    public abstract string Name { get; }

    public override Transform AnimationTarget => Transform;

    public bool IsSelected
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _growth?.Kill();
            _growth = Transform.ScaleTo(value ? SelectedScale : Vector3.One, GrowTime);
        }
    }

    protected virtual Vector3 SelectedScale => new(1.07f, 1.13f, 1);

    /// <summary>What follows the present entry.</summary>
    protected CompositeDisposable Bindings { get; } = [];

    public override void ResetData(TData data)
    {
        Bindings.Clear();
        base.ResetData(data);
    }

    protected override void OnDestroy() => Bindings.Dispose();
}
