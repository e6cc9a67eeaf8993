using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Fades and blocks everything from its object downwards.</summary>
public sealed class CanvasGroup : Component
{
    float alpha = 1;

    /// <summary>0 to 1. What cannot be seen still catches clicks.</summary>
    public float Alpha
    {
        get => alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (alpha == value)
                return;
            alpha = value;
            (Transform as RectTransform)?.Canvas?.MarkChanged();
        }
    }

    /// <summary>Off: the buttons below give no clicks and look dead.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var listener in Object.GetAllBelow<ICanvasGroupListener>())
                listener.CanvasGroupChanged();
        }
    } = true;

    /// <summary>Off: the pointer goes on to what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>Groups above this one have no say over what is below it.</summary>
    public bool IgnoresParentGroups { get; set; }

    protected internal override void OnEnable() => (Transform as RectTransform)?.Canvas?.MarkChanged();
    protected internal override void OnDisable() => (Transform as RectTransform)?.Canvas?.MarkChanged();

    /// <summary>Asks all groups from an object upwards.</summary>
    public static bool Allows(Transform from, Func<CanvasGroup, bool> test)
    {
        for (var at = from; at != null; at = at.Parent)
            if (at.Object.Get<CanvasGroup>() is { Enabled: true } group)
            {
                if (!test(group))
                    return false;
                if (group.IgnoresParentGroups)
                    break;
            }
        return true;
    }
}

/// <summary>Hears when a group above it was switched to or from interactable.</summary>
public interface ICanvasGroupListener
{
    void CanvasGroupChanged();
}
