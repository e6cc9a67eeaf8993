namespace Drayline.Core;

/// <summary>The articles that info buttons open. Their texts are the terms below Help and the id.</summary>
public static class HelpshiftQuestionIds
{
    public const string PartsBoxPublishId = "220";
    public const string SilverContainerPublishId = "221";
    public const string GoldContainerPublishId = "222";
    public const string StartTournamentWindowPublishId = "224";
    public const string PromoCodesPublishId = "226";
    public const string RoulettePublishId = "227";
    public const string ZorereRaduPublishId = "242";
    public const string TournamentWrongVersionPublishId = "243";
    public const string SafeInfoPublishId = "244";
}
