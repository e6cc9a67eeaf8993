/*
 * Describes a career from scratch as one side of the choice: fixed zeros and the first tier, with
 * the merge action that asks for a new profile.
 */
using AWS;
using Drayline.Config;

namespace Drayline.UI.Dialogs;

public sealed class NewEmptyProgress : IPlayerProgress
{
    public bool ShowConfirm => true;
    public ProfileMergeAction MergeAction => ProfileMergeAction.MergeUsingNew;
    public string ButtonTerm { get; set; } = "Windows/PlayerProgressConflict/New";
    public bool IsLocalProgress => true;
    public DateTime LastPlayingDate => DateTime.MinValue;
    public CarTierEnum MaxTierAvailable => CarTierEnum.TIER_1;
    public int Experience => 0;
    public int Money => 0;
    public int Gold => 0;
}
