namespace Drayline.UI.Dialogs;

/// <summary>The backend has not heard of a race: send it again?</summary>
public sealed class RaceNotReportedMessage : Message
{
    public RaceNotReportedMessage()
    {
        Term = "Windows/EndRace/NotReported";
        AnswerPositive = Translation.Text("Labels/SendAgain");
        AnswerNegative = Translation.Text("Buttons/No");
    }
}
