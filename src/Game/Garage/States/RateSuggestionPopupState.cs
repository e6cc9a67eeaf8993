/*
 * Hands the whole rating suggestion to its model; PopupState finishes once the returned task ends.
 */
namespace Drayline.Core.States;

/// <summary>Asks for a rating.</summary>
public sealed class RateSuggestionPopupState() : PopupState("RateSuggestionPopupState")
{
    protected override Task Show() => Managers.Player.RateSuggestionModel.ShowSuggestion();
}
