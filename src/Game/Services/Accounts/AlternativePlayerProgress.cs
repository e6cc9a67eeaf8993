/*
 * Presents another profile's progress as a choice whose merge action takes that profile's side,
 * with the tier and date worked out once at construction.
 */
using AWS;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.UI.Dialogs;

/// <summary>The progress of another profile.</summary>
/// <param name="lastOnline">Unix seconds.</param>
public sealed class AlternativePlayerProgress(List<TierProgressServerData> tiers, int lastOnline, bool showConfirm) : IPlayerProgress
{
    public bool ShowConfirm { get; } = showConfirm;
    public ProfileMergeAction MergeAction => ProfileMergeAction.MergeUsingTheirs;
    public string ButtonTerm { get; set; } = "Windows/PlayerProgressConflict/Choose";
    public bool IsLocalProgress => false;
    public DateTime LastPlayingDate { get; } = TimeHelpers.TimeStampToDataTime(lastOnline);
    /// <summary>
    /// Later changes to the list of tiers do not reach this value.
    /// </summary>
    public CarTierEnum MaxTierAvailable { get; } = CareerRules.TierReached(ConfigManager.AdditionalConfig.Story, tiers);
    /// <summary>
    /// This and the two amounts below stay 0 until the creator sets them.
    /// </summary>
    public int Experience { get; set; }
    public int Money { get; set; }
    public int Gold { get; set; }
}
