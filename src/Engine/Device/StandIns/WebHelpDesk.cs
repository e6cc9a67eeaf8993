namespace Velmora.Engine.Device.StandIns;

/// <summary>Opens pages of the web in place of a support chat. Without an address it says so in the log.</summary>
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
        Open(Address, "chat");
    }

    public void OpenArticle(string id) => Open(Address.Length > 0 ? $"{Address.TrimEnd('/')}/{Uri.EscapeDataString(id)}" : "", id);
    public void OpenStorePage() => Open(StorePage, "store page");

    static void Open(string address, string what)
    {
        if (address.Length > 0)
            Platform.Application.OpenAddress(address);
        else
            Log.Info($"Help desk: {what} (no address is set)");
    }
}
