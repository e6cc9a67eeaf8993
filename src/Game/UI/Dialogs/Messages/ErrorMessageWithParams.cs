/*
 * Adds several numbered parameters to an ErrorMessage, in the list's order.
 */
namespace Drayline.UI.Dialogs;

public sealed class ErrorMessageWithParams : ErrorMessage
{
    /// <param name="parameters">Kept, not copied.</param>
    public ErrorMessageWithParams(string term, List<string> parameters) : base(term) => TextParamsNumbered = parameters;
}
