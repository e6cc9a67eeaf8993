using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>When Tab comes to the controls below it, wherever they lie on the screen.</summary>
public sealed class TabOrder : Component
{
    /// <summary>Below 0 before all others, above 0 after them.</summary>
    public int TabPlace { get; set; }
}
