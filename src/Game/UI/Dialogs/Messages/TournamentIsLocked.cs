/*
 * Tells that the tournament is locked, without setting a Header.
 */
namespace Drayline.UI.Dialogs;

public sealed class TournamentIsLocked : Message
{
    public TournamentIsLocked()
    {
        Term = "Windows/RaceSelection/TournamentLockedMessage";
        AnswerPositive = Translation.Text("OK");
    }
}
