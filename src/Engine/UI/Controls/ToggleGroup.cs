/*
 * Keeps a list of toggles that add and remove themselves, and turns the rest off when one goes on.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Of the toggles below its object at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>The one that is on can be switched off.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Active => toggles.Find(static toggle => toggle.Value);

    internal void Add(Toggle toggle)
    {
        // The Group setter and OnEnable can both add the same toggle.
        if (toggles.Contains(toggle))
            return;
        toggles.Add(toggle);
        // The newcomer wins over one that was already on.
        if (toggle.Value)
            TurnOthersOff(toggle, true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool IsOnlyOne(Toggle toggle) => toggles.Contains(toggle) && !toggles.Exists(other => other != toggle && other.Value);

    internal void TurnOthersOff(Toggle toggle, bool tells)
    {
        // Walks a copy, because listeners told of a change may add or remove toggles.
        foreach (var other in toggles.ToArray())
            if (other != toggle && other.Value)
                if (tells)
                    other.Value = false;
                else
                    other.SetWithoutNotice(false);
    }
}
