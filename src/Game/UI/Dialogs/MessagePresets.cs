/*
 * Builds ready-made messages for the character windows: each class fills in a Message in its
 * constructor and does nothing more. Header and Term stay translation keys, which
 * InteractiveCharacterWindow hands to its Localized controls when it activates. The answers are
 * looked up through Translation.Text at construction, so a message built before a change of
 * language keeps its old captions. Such a message can go to ShowMessage, whose task brings the
 * player's answer. Whatever a constructor leaves out stays as Message has it.
 */
using Drayline.Config;
using static Drayline.UI.TextMeshStyles;

namespace Drayline.UI.Dialogs;

// What the characters say again and again.

public sealed class BuyRouletteChips : Message
{
    public BuyRouletteChips(int chipsAmount, int goldCost)
    {
        Header = "Windows/Message/BuyHalloween2020Chips/Title";
        Term = "Windows/Message/BuyHalloween2020Chips/Message";
        // The numbers run against the order of the constructor: for 50 chips at 10 gold, "0" is
        // the 10 and "1" the 50.
        TextParamsNamed = new() { ["0"] = GoldStyle(goldCost), ["1"] = ChipStyle(chipsAmount) };
        AnswerPositive = Translation.Text("SimpleActions/Buy");
    }
}

public sealed class ConfirmBuyMessage : Message
{
    public ConfirmBuyMessage(int price)
    {
        Header = "Windows/Message/ConfirmBuy/Header";
        // The text is filed under NotEnoughFuel, so a new wording of that key shows here as well.
        Term = "Windows/NotEnoughFuel/ConfirmBuyText";
        TextParamsNumbered = [GoldStyle(price)];
        AnswerPositive = Translation.Text("Windows/Message/ConfirmBuy/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmBuy/Negative");
    }
}

public sealed class ConfirmBuyTruckMessage : Message
{
    public ConfirmBuyTruckMessage(string truckName, string formattedPrice)
    {
        Header = "Windows/Character/ConfirmBuyTruck/Title";
        Term = "Windows/Character/ConfirmBuyTruck/LabelTextTemplate";
        // The name comes first and the price second. The price arrives formatted, so no style is
        // put on it here.
        TextParamsNumbered = [truckName, formattedPrice];
        AnswerPositive = Translation.Text("Windows/Character/ConfirmBuyTruck/Buy");
        AnswerNegative = Translation.Text("Windows/Character/ConfirmBuyTruck/Cancel");
        Character = Characters.Type.Seller;
    }
}

public sealed class ConfirmSellTruckMessage : Message
{
    public ConfirmSellTruckMessage(int price)
    {
        Header = "Windows/Message/ConfirmSellTruck/Header";
        Term = "Windows/Message/ConfirmSellTruck/Text";
        // The price is styled as cash here, where ConfirmBuyMessage styles it as gold.
        TextParamsNumbered = [CashStyle(price)];
        AnswerPositive = Translation.Text("Windows/Message/ConfirmSellTruck/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmSellTruck/Negative");
    }
}

/// <summary>
/// Sets no answers. The window writes the captions it finds in the message onto its buttons, so
/// here they are those Message starts with.
/// </summary>
public sealed class ConfirmSkipPaintPurchaseMessage : Message
{
    public ConfirmSkipPaintPurchaseMessage()
    {
        Header = "Windows/Paints/ConfirmSkipPaintPurchase/MessageHeader";
        Term = "Windows/Paints/ConfirmSkipPaintPurchase/MessageText";
    }
}

public sealed class DeleteDecalLayerMessage : Message
{
    public DeleteDecalLayerMessage()
    {
        Header = "Windows/Message/RemoveDecalLayer/Title";
        Term = "Windows/Message/RemoveDecalLayer/Message";
    }
}

public sealed class DeliveryMessage : Message
{
    /// <summary>
    /// Reads the price once: if the property goes from 5 to 8 afterwards, the message still says 5.
    /// </summary>
    public DeliveryMessage(ReadOnlyReactiveProperty<int> gold)
    {
        // Heading and captions are those of ConfirmBuyMessage, so a change to these translations
        // shows in both.
        Header = "Windows/Message/ConfirmBuy/Header";
        Term = "Windows/Message/Delivery/Description";
        TextParamsNamed = new() { ["0"] = GoldStyle(gold.CurrentValue) };
        AnswerPositive = Translation.Text("Windows/Message/ConfirmBuy/Positive");
        AnswerNegative = Translation.Text("Windows/Message/ConfirmBuy/Negative");
        Character = Characters.Type.Seller;
    }
}

/// <summary>
/// Left open for inheritance because the two classes after it pass their term through it and add
/// only parameters.
/// </summary>
public class ErrorMessage : Message
{
    /// <summary>
    /// The term is a translation key, not the finished text.
    /// </summary>
    public ErrorMessage(string term)
    {
        Header = "Windows/Message/Error/Header";
        Term = term;
        AnswerPositive = Translation.Text("Windows/Message/Error/Positive");
    }
}

public sealed class ErrorMessageWithParam : ErrorMessage
{
    /// <summary>
    /// The base constructor has set heading, term and answer by now; only the single parameter is
    /// added.
    /// </summary>
    public ErrorMessageWithParam(string term, string param) : base(term) => TextParamsNumbered = [param];
}

/// <summary>
/// For a term with several numbered parameters; the order of the list decides which value gets
/// which number.
/// </summary>
public sealed class ErrorMessageWithParams : ErrorMessage
{
    /// <param name="parameters">Kept, not copied.</param>
    public ErrorMessageWithParams(string term, List<string> parameters) : base(term) => TextParamsNumbered = parameters;
}

public sealed class InvalidPromoCodeMessage : Message
{
    public InvalidPromoCodeMessage()
    {
        Header = "Windows/PromoCode/Title";
        Term = "Windows/PromoCode/InvalidCode";
        // "OK" is itself a key that is looked up, like the longer ones.
        AnswerPositive = Translation.Text("OK");
    }
}

public sealed class NotEnoughMoneyMessage : Message
{
    /// <summary>
    /// The amount is shown as given, so the caller does the subtraction: with 320 in hand and a
    /// price of 500, it passes 180.
    /// </summary>
    public NotEnoughMoneyMessage(bool forGold, int missing)
    {
        Header = forGold ? "Windows/NotEnoughGold/Title" : "Windows/NotEnoughMoney/Title";
        Term = forGold ? "Windows/NotEnoughGold/Missing" : "Windows/NotEnoughMoney/Missing";
        // The same flag chooses heading, text and style; if one of them went its own way, a text
        // about gold would carry an amount in cash.
        TextParamsNumbered = [forGold ? GoldStyle(missing) : CashStyle(missing)];
        AnswerPositive = Translation.Text("OK");
        Character = Characters.Type.Seller;
    }
}

public sealed class ProfileAlreadyLinked : Message
{
    public ProfileAlreadyLinked()
    {
        Header = "Windows/Message/ProfileAlreadyLinked/Header";
        Term = "Windows/Message/ProfileAlreadyLinked/Message";
        // The positive answer stands for New and the negative one for Local. Swapping the captions
        // alone would turn the player's choice round.
        AnswerPositive = Translation.Text("Windows/PlayerProgressConflict/New");
        AnswerNegative = Translation.Text("Windows/PlayerProgressConflict/Local");
    }
}

public sealed class PurchaseNotFinished : Message
{
    public PurchaseNotFinished()
    {
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseNotFinished/Message";
        AnswerPositive = Translation.Text("Buttons/UIStore/Positive");
    }
}

public sealed class PurchaseNotFinishedWithParam : Message
{
    public PurchaseNotFinishedWithParam(string param0)
    {
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseNotFinished/MessageWithParam";
        // The parameter goes in as it comes, without a style.
        TextParamsNumbered = [param0];
        AnswerPositive = Translation.Text("Buttons/UIStore/Positive");
    }
}

public sealed class PurchaseWaitingForParentsApproval : Message
{
    public PurchaseWaitingForParentsApproval()
    {
        // Shares its heading with PurchaseNotFinished; only the text tells that the purchase is
        // waiting.
        Header = "Windows/Message/PurchaseNotFinished/Header";
        Term = "Windows/Message/PurchaseWaitingForParentsApproval/Message";
        AnswerPositive = Translation.Text("OK");
    }
}

/// <summary>
/// Only heading and text are given, so the captions are left to Message.
/// </summary>
public sealed class QuitMessage : Message
{
    public QuitMessage()
    {
        Header = "Windows/Message/QuitGame/Title";
        Term = "Windows/Message/QuitGame/Message";
    }
}

public sealed class RemovePartIsNotUnlocked : Message
{
    public RemovePartIsNotUnlocked()
    {
        Header = "Windows/Upgrades/RemovePartIsNotUnlocked/MessageHeader";
        Term = "Windows/Upgrades/RemovePartIsNotUnlocked/MessageText";
        AnswerPositive = Translation.Text("OK");
    }
}

public sealed class ReportNicknameMessage : Message
{
    public ReportNicknameMessage()
    {
        Header = "Windows/Message/ReportNickname/Title";
        Term = "Windows/Message/ReportNickname/Message";
    }
}

public sealed class ShowRouletteTrucksMessage : Message
{
    public ShowRouletteTrucksMessage()
    {
        Header = "Windows/Message/ShowHalloweenTruck/Title";
        Term = "Windows/Message/ShowHalloweenTruck/Message";
        // The caption belongs to the key group of HalloweenHarvest, unlike the heading and the
        // text.
        AnswerPositive = Translation.Text("Windows/HalloweenHarvest/View");
        Character = Characters.Type.Seller;
    }
}

public sealed class SuggestBuyTierTwoTruck : Message
{
    public SuggestBuyTierTwoTruck()
    {
        Header = "Windows/Upgrades/SuggestBuyTierTwoTruck/MessageHeader";
        Term = "Windows/Upgrades/SuggestBuyTierTwoTruck/MessageText";
        AnswerPositive = Translation.Text("OK");
    }
}

/// <summary>Cash pays for a better part.</summary>
public sealed class AvailableUpgradeMessage : Message
{
    public AvailableUpgradeMessage(CarComponentTypeEnum component)
    {
        // No Header is set; the window hides its heading when the Header has length 0.
        Term = "Notifications/AvailableUpgrade/Message";
        // Adds to the dictionary that Message already holds, where the other presets with named
        // parameters put in a new one. It must exist before this line.
        TextParamsNamed[LocalizationTermParams.Notifications.AvailableUpgrade.Component] = component.ToTranslatedName();
        AnswerPositive = Translation.Text("Notifications/AvailableUpgrade/Upgrade");
        AnswerNegative = Translation.Text("Notifications/AvailableUpgrade/Close");
        Character = Characters.Type.Durir;
    }
}

public sealed class TournamentIsLocked : Message
{
    public TournamentIsLocked()
    {
        Term = "Windows/RaceSelection/TournamentLockedMessage";
        AnswerPositive = Translation.Text("OK");
    }
}

public sealed class UniqueTruckMessage : Message
{
    public UniqueTruckMessage()
    {
        Header = "Windows/GarageCollectionWindow/UniqueTruckHeader";
        Term = "Windows/GarageCollectionWindow/UniqueTruckText";
        AnswerPositive = Translation.Text("OK");
    }
}
