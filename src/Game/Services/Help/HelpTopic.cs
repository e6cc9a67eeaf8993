/*
 * Lists the help pages in two fixed groups, questions and articles, and derives a page's terms and
 * extra blocks from its Id. Order matters: the help window fills its list from these groups and
 * falls back on the first question. Topics are records, so equality goes by Id and Icon.
 */
namespace Drayline.Core;

/// <summary>A page of the help window.</summary>
/// <param name="Id">Its texts are the terms below Help and this.</param>
sealed record HelpTopic(string Id, string Icon)
{
    public const string Keys = "Keys", Contact = "Contact";

    public static IReadOnlyList<HelpTopic> Questions { get; } =
    [
        new(Keys, "hand"), new("Losing", "race"), new("Stutter", "settings"), new("Progress", "garage"), new("Accounts", "profile"),
        new("Reminders", "bell"), new("Data", "lock"), new("Trouble", "upgrades"), new(Contact, "support"),
    ];

    public static IReadOnlyList<HelpTopic> Articles { get; } =
    [
        new(HelpshiftQuestionIds.PartsBoxPublishId, "chest_parts"),
        new(HelpshiftQuestionIds.SilverContainerPublishId, "chest_silver"),
        new(HelpshiftQuestionIds.GoldContainerPublishId, "chest_gold"),
        new(HelpshiftQuestionIds.SafeInfoPublishId, "safe"),
        new(HelpshiftQuestionIds.PromoCodesPublishId, "promo"),
        new(HelpshiftQuestionIds.StartTournamentWindowPublishId, "trophy"),
        new(HelpshiftQuestionIds.TournamentWrongVersionPublishId, "restart"),
        new(HelpshiftQuestionIds.RoulettePublishId, "roulette"),
        new(HelpshiftQuestionIds.ZorereRaduPublishId, "festival"),
    ];

    public string TitleTerm => $"Help/{Id}/Title";

    /// <summary>
    /// For "Losing" this is Help/Losing/Text. Contact alone can change to the other term, and does
    /// so while a support page is set.
    /// </summary>
    public string TextTerm => HasSupportPage ? "Help/ContactByPage/Text" : $"Help/{Id}/Text";

    public bool HasSupportPage => Id == Contact && SocialPages.Current.Support.Length > 0;

    /// <summary>Its text speaks of the player's folder.</summary>
    public bool ShowsFolder => Id is "Progress" or "Trouble" or Contact;
}
