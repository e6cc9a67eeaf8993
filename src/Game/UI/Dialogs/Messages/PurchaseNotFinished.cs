/*
 * Tells that a purchase is not finished, and sets only the positive caption.
 */
namespace Drayline.UI.Dialogs;

public sealed class PurchaseNotFinished : Message
{
    public PurchaseNotFinished()
    {
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseNotFinished/Message";
        AnswerPositive = Translation.Text("Buttons/UIStore/Positive");
    }
}
