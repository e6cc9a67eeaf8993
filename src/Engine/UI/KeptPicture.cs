using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// For a part of a canvas that lies in several layers and seldom changes, such as a dial. Where the processor draws, the part is painted
/// once and shown as one picture until something on it moves or looks different.
/// </summary>
public sealed class KeptPicture : Component
{
    /// <summary>What the painter keeps for it.</summary>
    internal IDisposable? PainterData { get; set; }

    protected internal override void OnDisable()
    {
        PainterData?.Dispose();
        PainterData = null;
    }
}
