using Drayline.UI.Windows;
using Velmora.Engine.Device;

namespace Drayline.Core;

/// <summary>
/// The help desk of a game without a support service: its pages are a window, and the conversation is the support's page in the net
/// if the game has one. Nobody answers in the game, and nothing about the player is passed on.
/// </summary>
sealed class InGameHelpDesk : IHelpDesk
{
    public event Action<int>? UnreadAnswersChanged;
    public event Action? Closed;

    public void AskForUnreadAnswers() => UnreadAnswersChanged?.Invoke(0);

    public void SetDetails(IReadOnlyDictionary<string, string> details) { }

    public void OpenChat() => OpenArticle(HelpTopic.Contact);

    public void OpenQuestions() => OpenArticle(HelpTopic.Keys);

    public void OpenArticle(string id) => Managers.Windows.GetWindow<HelpWindow>().Open(id, () => Closed?.Invoke());
}
