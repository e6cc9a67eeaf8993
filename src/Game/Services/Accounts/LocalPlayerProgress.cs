/*
 * Presents the profile in play as one side of the choice between two progresses. Its tier,
 * experience and money are read from the current profile at each access, so they follow it, and a
 * current profile must exist by then.
 */
using AWS;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.UI.Dialogs;

/// <summary>The progress that is being played.</summary>
public sealed class LocalPlayerProgress(bool showConfirm) : IPlayerProgress
{
    static Profile Profile => Managers.Profiles.Current!;

    public bool ShowConfirm { get; } = showConfirm;
    public ProfileMergeAction MergeAction => ProfileMergeAction.MergeUsingMine;
    public string ButtonTerm { get; set; } = "Windows/PlayerProgressConflict/Choose";
    public bool IsLocalProgress => true;
    public DateTime LastPlayingDate => DateTime.MinValue;
    public CarTierEnum MaxTierAvailable => CareerRules.TierReached(ConfigManager.AdditionalConfig.Story, Profile.Progress);
    public int Experience => Profile.Exp;
    public int Money => Profile.Silver;
    public int Gold => Profile.Gold;
}
