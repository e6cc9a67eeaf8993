/*
 * Tells about a unique truck, and sets only a positive caption beside the texts.
 */
namespace Drayline.UI.Dialogs;

public sealed class UniqueTruckMessage : Message
{
    public UniqueTruckMessage()
    {
        Header = "Windows/GarageCollectionWindow/UniqueTruckHeader";
        Term = "Windows/GarageCollectionWindow/UniqueTruckText";
        AnswerPositive = Translation.Text("OK");
    }
}
