/*
 * Asks before a decal layer is deleted, with the base class's captions.
 */
namespace Drayline.UI.Dialogs;

public sealed class DeleteDecalLayerMessage : Message
{
    public DeleteDecalLayerMessage()
    {
        Header = "Windows/Message/RemoveDecalLayer/Title";
        Term = "Windows/Message/RemoveDecalLayer/Message";
    }
}
