/*
 * Marks the cells whose clicks a list listens to and passes on.
 */
namespace Velmora.UI.Helpers;

public interface IClickableScrollViewCell<out TData>
{
    event Action<TData>? OnClick;
}
