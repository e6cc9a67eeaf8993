/*
 * An image whose sprite is looked up by name, with one number for both sides.
 */
namespace Velmora.Engine.UI;

/// <summary>A white sign in any colour, by its name.</summary>
public sealed class Icon : Image
{
    string name = "";

    public string Name
    {
        get => name;
        set
        {
            name = value;
            // The icons folder goes first, so its sprite wins over one of the same bare name.
            Sprite = Platform.Ui.FindSprite("icons/" + value) ?? Platform.Ui.FindSprite(value);
            if (Sprite == null && value.Length > 0)
                Log.Warn($"There is no icon \"{value}\".");
        }
    }

    public float Size { get => RectTransform.Width; set => RectTransform.Size = new(value, value); }
}
