using Drayline.Config;
using Drayline.UI;

namespace Velmora.UI.Helpers;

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
