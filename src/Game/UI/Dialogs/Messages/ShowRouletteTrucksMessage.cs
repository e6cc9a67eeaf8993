/*
 * Has the seller point to the roulette's trucks, with a positive caption for viewing them.
 */
using Drayline.Config;

namespace Drayline.UI.Dialogs;

public sealed class ShowRouletteTrucksMessage : Message
{
    public ShowRouletteTrucksMessage()
    {
        Header = "Windows/Message/ShowHalloweenTruck/Title";
        Term = "Windows/Message/ShowHalloweenTruck/Message";
        AnswerPositive = Translation.Text("Windows/HalloweenHarvest/View");
        Character = Characters.Type.Seller;
    }
}
