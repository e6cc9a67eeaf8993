namespace Velmora.Engine.Device;

/// <summary>Answers to players' questions, and the way to tell others what one thinks.</summary>
public interface IHelpDesk
{
    int UnreadAnswers { get; }
    event Action<int>? UnreadAnswersChanged;
    void OpenChat(IReadOnlyDictionary<string, string> details);

    /// <summary>Those that are often asked.</summary>
    void OpenQuestions();

    void OpenArticle(string id);
    void OpenStorePage();
}
