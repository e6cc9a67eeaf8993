/*
 * Tells the player that a promo code is invalid, with one caption set.
 */
namespace Drayline.UI.Dialogs;

public sealed class InvalidPromoCodeMessage : Message
{
    public InvalidPromoCodeMessage()
    {
        Header = "Windows/PromoCode/Title";
        Term = "Windows/PromoCode/InvalidCode";
        AnswerPositive = Translation.Text("OK");
    }
}
