namespace Drayline.UI;

public interface IInputManagerListener
{
    /// <summary>True: the key was handled.</summary>
    bool OnBackKey();
}
