/*
 * Suggests buying a tier two truck, and sets only the positive caption.
 */
namespace Drayline.UI.Dialogs;

public sealed class SuggestBuyTierTwoTruck : Message
{
    public SuggestBuyTierTwoTruck()
    {
        Header = "Windows/Upgrades/SuggestBuyTierTwoTruck/MessageHeader";
        Term = "Windows/Upgrades/SuggestBuyTierTwoTruck/MessageText";
        AnswerPositive = Translation.Text("OK");
    }
}
