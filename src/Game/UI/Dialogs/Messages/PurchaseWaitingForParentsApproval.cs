/*
 * Tells that a purchase awaits the parents' approval, under the heading of PurchaseNotFinished.
 */
namespace Drayline.UI.Dialogs;

public sealed class PurchaseWaitingForParentsApproval : Message
{
    public PurchaseWaitingForParentsApproval()
    {
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseWaitingForParentsApproval/Message";
        AnswerPositive = Translation.Text("OK");
    }
}
