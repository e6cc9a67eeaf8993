namespace Velmora.Engine.Device.StandIns;

/// <summary>Opens pages of the web in place of a support chat. Without an address it opens the help page of the content.</summary>
public sealed class WebHelpDesk : IHelpDesk
{
    /// <summary>Where the pages are; an article's id follows behind a slash. Empty: there are none.</summary>
    public string Address { get; set; } = "";
    public string StorePage { get; set; } = "";

    public int UnreadAnswers
    {
        get;
        set
        {
            field = value;
            UnreadAnswersChanged?.Invoke(value);
        }
    }

    public event Action<int>? UnreadAnswersChanged;

    public void OpenChat(IReadOnlyDictionary<string, string> details)
    {
        UnreadAnswers = 0;
        OpenHelp(Address);
    }

    public void OpenArticle(string id) => OpenHelp($"{Address.TrimEnd('/')}/{Uri.EscapeDataString(id)}");
    public void OpenQuestions() => OpenHelp(Address);
    public void OpenStorePage() => Open(StorePage, "store page");

    void OpenHelp(string address) => Open(
        Address.Length > 0 ? address : Platform.Content.Find("help/index", ".html") is { } page ? new Uri(page).AbsoluteUri : "", "help");

    static void Open(string address, string what)
    {
        if (address.Length > 0)
            Platform.Application.OpenAddress(address);
        else
            Log.Info($"Help desk: {what} (no address is set)");
    }
}
