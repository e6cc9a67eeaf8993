/*
 * Asks before quitting, with the base class's captions.
 */
namespace Drayline.UI.Dialogs;

public sealed class QuitMessage : Message
{
    public QuitMessage()
    {
        Header = "Windows/Message/QuitGame/Title";
        Term = "Windows/Message/QuitGame/Message";
    }
}
