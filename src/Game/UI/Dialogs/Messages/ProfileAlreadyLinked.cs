/*
 * Lets the player choose when a profile is already linked: positive means New, negative means
 * Local.
 */
namespace Drayline.UI.Dialogs;

public sealed class ProfileAlreadyLinked : Message
{
    public ProfileAlreadyLinked()
    {
        Header = "Windows/Message/ProfileAlreadyLinked/Header";
        Term = "Windows/Message/ProfileAlreadyLinked/Message";
        AnswerPositive = Translation.Text("Windows/PlayerProgressConflict/New");
        AnswerNegative = Translation.Text("Windows/PlayerProgressConflict/Local");
    }
}
