using Drayline.Config;

namespace Drayline.UI.Dialogs;

public sealed class ConfirmBuyTruckMessage : Message
{
    public ConfirmBuyTruckMessage(string truckName, string formattedPrice)
    {
        Header = "Windows/Character/ConfirmBuyTruck/Title";
        Term = "Windows/Character/ConfirmBuyTruck/LabelTextTemplate";
        TextParamsNumbered = [truckName, formattedPrice];
        AnswerPositive = Translation.Text("Windows/Character/ConfirmBuyTruck/Buy");
        AnswerNegative = Translation.Text("Windows/Character/ConfirmBuyTruck/Cancel");
        Character = Characters.Type.Seller;
    }
}
