using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Keeps the clicks on a panel from a <see cref="CloseArea"/> around it.</summary>
public sealed class ClickBlocker : Component, IPointerClick
{
    public void OnPointerClick(PointerData pointer) { }
}
