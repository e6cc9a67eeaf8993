/*
 * Draws a parked entry as a tab. The entry is read once, so a change of it needs new data.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

public sealed class UIParkedScrollViewCell : AbstractClickableScrollViewCell<ParkedEntry>
{
    Text _name = null!;
    SceneObject _lock = null!;

    public override void ResetData(ParkedEntry entry)
    {
        base.ResetData(entry);
        Button.Style = entry.IsOpen ? "lit" : "pill";
        _name.Text = entry.Name;
        // Open goes before locked: an entry that is both gets the ink of the lit style and still
        // shows its lock.
        _name.Colour = Colour.Parse(entry.IsOpen ? "headlightInk" : entry.Locked is null ? "chrome200" : "steel400");
        _lock.ActiveSelf = entry.Locked is not null;
    }
}
