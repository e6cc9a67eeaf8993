using Drayline.UI;

namespace Velmora.UI.Helpers;

/// <summary>A cell with a button of its own.</summary>
public abstract class AbstractClickableScrollViewCell<TData> : AbstractScrollViewCell<TData>, IClickableScrollViewCell<TData>
{
    UIButton? _uiButton = null;

    public event Action<TData>? OnClick;

    /// <summary>The one that the template names, or the cell's own.</summary>
    public UIButton Button => _uiButton ?? Get<UIButton>() ?? throw new InvalidOperationException($"{GetType().Name} has no button.");

    protected override void OnWake() => Button.OnClick.AddListener(_OnUIButtonClick);
    protected override void OnDestroy() => Button.OnClick.RemoveListener(_OnUIButtonClick);

    protected virtual void _OnUIButtonClick(UIButton button) => OnClick?.Invoke(Data);
}
