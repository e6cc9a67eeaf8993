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
