/*
 * Has the seller say how much gold or cash is missing.
 */
using Drayline.Config;
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class NotEnoughMoneyMessage : Message
{
    public NotEnoughMoneyMessage(bool forGold, int missing)
    {
        Header = forGold ? "Windows/NotEnoughGold/Title" : "Windows/NotEnoughMoney/Title";
        Term = forGold ? "Windows/NotEnoughGold/Missing" : "Windows/NotEnoughMoney/Missing";
        // The style must follow the same flag as the texts; the amount is the shortfall, not the
        // price.
        TextParamsNumbered = [forGold ? GoldStyle(missing) : CashStyle(missing)];
        AnswerPositive = Translation.Text("OK");
        Character = Characters.Type.Seller;
    }
}
