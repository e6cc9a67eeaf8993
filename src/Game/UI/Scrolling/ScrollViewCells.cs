using Drayline.Config;
using Drayline.UI;

namespace Velmora.UI.Helpers;

/// <summary>Shows one item of a list.</summary>
public abstract class AbstractScrollViewCell<TData> : Component
{
    TData? _data;

    public TData Data => _data!;

    /// <summary>A cell is used again and again: show everything of the new item.</summary>
    public virtual void ResetData(TData data)
    {
        _data = data;
        Object.Name = $"{typeof(TData).Name}_{Transform.SiblingIndex}";
    }
}

public interface IClickableScrollViewCell<out TData>
{
    event Action<TData>? OnClick;
}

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

/// <summary>A cell that its list clicks. With a <see cref="CellButton"/> on it, it answers the pointer and the keys too.</summary>
public abstract class AbstractClickableWithoutButtonScrollViewCell<TData> : AbstractScrollViewCell<TData>, IClickableScrollViewCell<TData>
{
    public event Action<TData>? OnClick;

    /// <summary>What grows under the finger.</summary>
    public abstract Transform AnimationTarget { get; }

    protected override void OnWake() => Get<CellButton>()?.Clicked += InvokeOnClick;

    public void InvokeOnClick()
    {
        UISounds.Play(SoundsEnum.Click);
        OnClick?.Invoke(Data);
    }
}
