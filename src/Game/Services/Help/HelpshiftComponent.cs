/*
 * Stands between the game and its help desk. The methods that open something share Show, which
 * hands over fresh details of the player before it opens. The unread count flows the other way: a
 * check merely asks, and the answer arrives through UnreadAnswersChanged and is published as
 * AvailableNews.
 */
using Velmora.Engine.Device;

namespace Drayline.Core;

/// <summary>The game's way to its help desk: questions, single articles, the conversation, and the count of unread answers.</summary>
public sealed class HelpshiftComponent
{
    /// <summary>
    /// A help desk that the platform already has is kept; otherwise the in-game one is created and
    /// left there for other readers.
    /// </summary>
    static readonly PerHost<HelpshiftComponent> _instance = new(static () => new(Platform.HelpDesk ??= new InGameHelpDesk()));

    readonly ILogger _logger = LoggingService.GetLogger<HelpshiftComponent>();
    readonly Value<int> _availableNews = new(0);
    readonly IHelpDesk _support;

    HelpshiftComponent(IHelpDesk support)
    {
        _support = support;
        support.UnreadAnswersChanged += count =>
        {
            _logger.Log("Helpshift Unread message count : " + count);
            _availableNews.Value = count;
        };
        // Closing the help desk counts as having read the answers. The next answer to a check sets
        // the count anew.
        support.Closed += () => _availableNews.Value = 0;
    }

    public static HelpshiftComponent Instance => _instance.Value;

    /// <summary>Unread answers of the support.</summary>
    public ReadOnlyReactiveProperty<int> AvailableNews => _availableNews;

    /// <summary>At the start of each login.</summary>
    public void Init()
    {
        UpdateMetadata();
        CheckNotificationCount();
    }

    public void CheckNotificationCount() => _support.AskForUnreadAnswers();

    /// <summary>Asks at once and then every minute, until the result is disposed.</summary>
    public IDisposable KeepCheckingNotificationCount() =>
        Observable.Interval(TimeSpan.FromMinutes(1), Platform.Clock.RealTime).Prepend(Unit.Default).Subscribe(_ => CheckNotificationCount());

    public void onShowConversationClick() => Show("Show Conversation clicked !!", _support.OpenChat);

    public void onShowFAQClick() => Show("Show FAQ clicked !!", _support.OpenQuestions);

    /// <param name="publishId">One of <see cref="HelpshiftQuestionIds"/>.</param>
    public void onShowSingleFAQ(string publishId) =>
        Show("Show single FAQ clicked with publishId: " + publishId, () => _support.OpenArticle(publishId));

    void Show(string line, Action open)
    {
        _logger.Log(line);
        // Comes before opening, so that the desk already has the current details when its page
        // appears.
        UpdateMetadata();
        open();
    }

    void UpdateMetadata()
    {
        _logger.Log("Update metadata ****************");
        // There may be no profile yet. ProfileID and InAppTransactionIds are then left out, while
        // DeviceID is still given and paying_user is "false". Two transactions, A and B, are
        // joined as "A;B".
        var profile = Managers.Profiles?.Current;
        var isPaying = profile?.InAppTransactionIds is { Length: > 0 };
        Dictionary<string, string> details = [];
        if (profile?.ID is { Length: > 0 } id)
            details["ProfileID"] = id;
        if (isPaying)
            details["InAppTransactionIds"] = string.Join(';', profile!.InAppTransactionIds);
        details["DeviceID"] = SystemInfoUtils.PublicDeviceId;
        details["paying_user"] = isPaying ? "true" : "false";
        _support.SetDetails(details);
    }
}
