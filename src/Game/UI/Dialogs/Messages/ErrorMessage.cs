/*
 * Reports an error whose text is the translation key passed in.
 */
namespace Drayline.UI.Dialogs;

public class ErrorMessage : Message
{
    public ErrorMessage(string term)
    {
        Header = "Windows/Message/Error/Header";
        Term = term;
        AnswerPositive = Translation.Text("Windows/Message/Error/Positive");
    }
}
