/*
 * Asks about skipping a paint purchase, and leaves both captions to the base class.
 */
namespace Drayline.UI.Dialogs;

public sealed class ConfirmSkipPaintPurchaseMessage : Message
{
    public ConfirmSkipPaintPurchaseMessage()
    {
        Header = "Windows/Paints/ConfirmSkipPaintPurchase/MessageHeader";
        Term = "Windows/Paints/ConfirmSkipPaintPurchase/MessageText";
    }
}
