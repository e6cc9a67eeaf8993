/*
 * Carries one mailbox message with its contents. Strings and lists start empty, so fields absent
 * from the JSON do not become null.
 */
namespace Drayline.Profiles;

public sealed class MailBoxMessageServerData
{
    public string MBMUID = "";
    public bool Important;
    public string Title = "";
    public string Text = "";
    public string PicUrl = "";

    /// <summary>"Info" or "Update".</summary>
    public string Type = "";

    public ChestContains Contains = new();
    public int Timestamp;
    public List<string> AffectedTruckList = [];
}
