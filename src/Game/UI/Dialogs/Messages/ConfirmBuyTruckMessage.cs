/*
 * Asks whether to buy a truck, in the seller's words, with room for a warning.
 */
using Drayline.Config;

namespace Drayline.UI.Dialogs;

public sealed class ConfirmBuyTruckMessage : Message
{
    /// <param name="warning">What the seller ought to add; empty for nothing.</param>
    public ConfirmBuyTruckMessage(string truckName, string formattedPrice, string warning = "")
    {
        Header = "Windows/Character/ConfirmBuyTruck/Title";
        Term = "Windows/Character/ConfirmBuyTruck/LabelTextTemplate";
        // The warning brings its own space, so "Last one" becomes " Last one"; without a warning
        // the third parameter is still filled.
        TextParamsNumbered = [truckName, formattedPrice, warning is "" ? "" : ' ' + warning];
        AnswerPositive = Translation.Text("Windows/Character/ConfirmBuyTruck/Buy");
        AnswerNegative = Translation.Text("Windows/Character/ConfirmBuyTruck/Cancel");
        Character = Characters.Type.Seller;
    }
}
