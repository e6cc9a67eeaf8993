using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class ConfirmSellTruckMessage : Message
{
    public ConfirmSellTruckMessage(int price)
    {
        Header = "Windows/Message/ConfirmSellTruck/Header";
        Term = "Windows/Message/ConfirmSellTruck/Text";
        TextParamsNumbered = [CashStyle(price)];
        AnswerPositive = Translation.Text("Windows/Message/ConfirmSellTruck/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmSellTruck/Negative");
    }
}
