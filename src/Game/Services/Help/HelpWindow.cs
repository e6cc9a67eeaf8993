/*
 * Shows one help page beside the list of its group. Open brings the window up if needed and ends
 * in ShowTopic, which the tabs and rows call too, so the whole page is set in one place. The close
 * button, the back key and a race countdown all go through Close to the window manager; the
 * opener's callback runs on deactivation.
 */
using Drayline.Core.Events;
using Drayline.Events;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Answers to common questions, and the articles behind the info buttons. It opens above any screen, also while one loads.</summary>
public sealed class HelpWindow : Window
{
    UIButton _questionsTab = null!, _articlesTab = null!, _buttonClose = null!, _buttonSupportPage = null!;
    SceneObject _questionsMark = null!, _articlesMark = null!, _keys = null!, _folderBlock = null!;
    RectTransform _topics = null!;
    Icon _sign = null!;
    Text _heading = null!, _article = null!, _folder = null!;
    Action? _closed;

    // Who reads during a loading screen reads on when it ends.
    public HelpWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get => WindowPriority.BackendMessages; set { } }

    /// <param name="topicId">An unknown one opens the first page.</param>
    public void Open(string topicId, Action? closed = null)
    {
        // One callback is kept, that of the latest call; opening without one clears it.
        _closed = closed;
        if (!IsShowing)
            _manager.Show(this);
        // Articles are searched before questions, so an article would win if both groups had the
        // same Id.
        ShowTopic(HelpTopic.Articles.Concat(HelpTopic.Questions).FirstOrDefault(topic => topic.Id == topicId) ?? HelpTopic.Questions[0]);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _folder.Text = Platform.Application.DataFolder;
        OnClick(_questionsTab, () => ShowTopic(HelpTopic.Questions[0]));
        OnClick(_articlesTab, () => ShowTopic(HelpTopic.Articles[0]));
        OnClick(_buttonSupportPage, static () => SocialPages.Open(SocialPages.Current.Support));
        OnClick(_buttonClose, Close);
        // A race does not wait for a reader.
        EventSystem<RaceCountDownGameEvent>.Subscribe(CloseForRace);
        // Tied to the activation: without it each showing would leave one more subscription
        // behind.
        Disposable.Create(() => EventSystem<RaceCountDownGameEvent>.Unsubscribe(CloseForRace)).AddTo(ActivateDisposables);
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        _closed?.Invoke();
    }

    public override bool OnBackKey()
    {
        Close();
        return true;
    }

    void Close() => _manager.Hide(this);

    void CloseForRace(RaceCountDownGameEvent countdown) => Close();

    void ShowTopic(HelpTopic shown)
    {
        // The group follows from the topic itself, so a page of the other group brings its own tab
        // mark and list along.
        var isArticle = HelpTopic.Articles.Contains(shown);
        (_articlesMark.ActiveSelf, _questionsMark.ActiveSelf) = (isArticle, !isArticle);
        // A click on a row comes back into ShowTopic, which refills the rows and so moves the
        // selection.
        CollectionInstantiator.Update<HelpTopicRow, HelpTopic>(_topics, isArticle ? HelpTopic.Articles : HelpTopic.Questions,
            (row, topic) => row.Show(topic, topic == shown, () => ShowTopic(topic)));
        _sign.Name = shown.Icon;
        _heading.Term = shown.TitleTerm;
        _article.Term = shown.TextTerm;
        _keys.ActiveSelf = shown.Id == HelpTopic.Keys;
        _folderBlock.ActiveSelf = shown.ShowsFolder;
        _buttonSupportPage.Object.ActiveSelf = shown.HasSupportPage;
    }
}
