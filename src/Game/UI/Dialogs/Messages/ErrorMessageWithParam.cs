/*
 * Adds one numbered parameter to an otherwise complete ErrorMessage.
 */
namespace Drayline.UI.Dialogs;

public sealed class ErrorMessageWithParam : ErrorMessage
{
    public ErrorMessageWithParam(string term, string param) : base(term) => TextParamsNumbered = [param];
}
