/*
 * Tells that removing a part is not unlocked, and sets only the positive caption.
 */
namespace Drayline.UI.Dialogs;

public sealed class RemovePartIsNotUnlocked : Message
{
    public RemovePartIsNotUnlocked()
    {
        Header = "Windows/Upgrades/RemovePartIsNotUnlocked/MessageHeader";
        Term = "Windows/Upgrades/RemovePartIsNotUnlocked/MessageText";
        AnswerPositive = Translation.Text("OK");
    }
}
