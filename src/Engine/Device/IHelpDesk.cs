namespace Velmora.Engine.Device;

/// <summary>Answers to players' questions, and a conversation with those who give them.</summary>
public interface IHelpDesk
{
    event Action<int>? UnreadAnswersChanged;

    /// <summary>The player has left its pages.</summary>
    event Action? Closed;

    /// <summary>The count comes by <see cref="UnreadAnswersChanged"/>.</summary>
    void AskForUnreadAnswers();

    /// <summary>What goes along with a question of the player's.</summary>
    void SetDetails(IReadOnlyDictionary<string, string> details);

    void OpenChat();

    /// <summary>Those that are often asked.</summary>
    void OpenQuestions();

    void OpenArticle(string id);
}
