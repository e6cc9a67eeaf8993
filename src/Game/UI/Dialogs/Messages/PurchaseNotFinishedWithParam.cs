/*
 * Tells that a purchase is not finished, with one detail put into the text as it comes.
 */
namespace Drayline.UI.Dialogs;

public sealed class PurchaseNotFinishedWithParam : Message
{
    public PurchaseNotFinishedWithParam(string param0)
    {
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseNotFinished/MessageWithParam";
        TextParamsNumbered = [param0];
        AnswerPositive = Translation.Text("Buttons/UIStore/Positive");
    }
}
