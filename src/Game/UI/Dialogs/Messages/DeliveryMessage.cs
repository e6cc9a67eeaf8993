/*
 * Has the seller ask for gold for a delivery, under the heading and captions of ConfirmBuy.
 */
using Drayline.Config;
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

public sealed class DeliveryMessage : Message
{
    public DeliveryMessage(ReadOnlyReactiveProperty<int> gold)
    {
        Header = "Windows/Message/ConfirmBuy/Header";
        Term = "Windows/Message/Delivery/Description";
        // Takes the value of this moment; later changes of the property do not reach the message.
        TextParamsNamed = new() { ["0"] = GoldStyle(gold.CurrentValue) };
        AnswerPositive = Translation.Text("Windows/Message/ConfirmBuy/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmBuy/Negative");
        Character = Characters.Type.Seller;
    }
}
