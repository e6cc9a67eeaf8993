/*
 * Asks about reporting a nickname, with the base class's captions.
 */
namespace Drayline.UI.Dialogs;

public sealed class ReportNicknameMessage : Message
{
    public ReportNicknameMessage()
    {
        Header = "Windows/Message/ReportNickname/Title";
        Term = "Windows/Message/ReportNickname/Message";
    }
}
