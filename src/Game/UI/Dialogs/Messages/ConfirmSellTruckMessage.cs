/*
 * Asks whether to sell a truck for a price in cash.
 */
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class ConfirmSellTruckMessage : Message
{
    /// <param name="warning">What the seller ought to add; empty for nothing.</param>
    public ConfirmSellTruckMessage(int price, string warning = "")
    {
        Header = "Windows/Message/ConfirmSellTruck/Header";
        Term = "Windows/Message/ConfirmSellTruck/Text";
        // The space comes with the warning, so the template needs none before the second parameter
        // and nothing dangles without one.
        TextParamsNumbered = [CashStyle(price), warning is "" ? "" : ' ' + warning];
        AnswerPositive = Translation.Text("Windows/Message/ConfirmSellTruck/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmSellTruck/Negative");
    }
}
