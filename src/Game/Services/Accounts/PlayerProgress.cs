/*
 * Gives the choice between two cards one shape for three kinds of progress: the profile in play,
 * another profile and an empty new one. A card reads its numbers and button term from here, and
 * the MergeAction of the claimed card becomes the answer. The local kind reads the current profile
 * at each access, while the alternative one holds what it was given.
 */
using AWS;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.UI.Dialogs;

/// <summary>One of two progresses between which the player chooses.</summary>
public interface IPlayerProgress
{
    /// <summary>The choice is asked for twice.</summary>
    bool ShowConfirm { get; }

    /// <summary>What choosing it means.</summary>
    ProfileMergeAction MergeAction { get; }
    string ButtonTerm { get; set; }
    bool IsLocalProgress { get; }
    DateTime LastPlayingDate { get; }
    CarTierEnum MaxTierAvailable { get; }
    int Experience { get; }

    /// <summary>Cash.</summary>
    int Money { get; }
    int Gold { get; }
}

/// <summary>The progress that is being played.</summary>
public sealed class LocalPlayerProgress(bool showConfirm) : IPlayerProgress
{
    static Profile Profile => Managers.Profiles.Current!;

    public bool ShowConfirm { get; } = showConfirm;
    public ProfileMergeAction MergeAction => ProfileMergeAction.MergeUsingMine;
    public string ButtonTerm { get; set; } = "Windows/PlayerProgressConflict/Choose";
    public bool IsLocalProgress => true;
    /// <summary>
    /// No real date. A local progress gets the CurrentlyPlaying label on its card, though this
    /// value is still passed along as the label's parameter.
    /// </summary>
    public DateTime LastPlayingDate => DateTime.MinValue;
    /// <summary>
    /// Casts the number of tier entries to the enum, so three entries give the member whose value
    /// is 3.
    /// </summary>
    public CarTierEnum MaxTierAvailable => (CarTierEnum)Profile.Progress.Count;
    public int Experience => Profile.Exp;
    public int Money => Profile.Silver;
    public int Gold => Profile.Gold;
}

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
    /// Counted once at construction, so tiers added to the list later do not show here.
    /// </summary>
    public CarTierEnum MaxTierAvailable { get; } = (CarTierEnum)tiers.Count;
    /// <summary>
    /// This and the two amounts below are not constructor arguments: whoever creates the object
    /// sets them, and they stay zero if left out.
    /// </summary>
    public int Experience { get; set; }
    public int Money { get; set; }
    public int Gold { get; set; }
}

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
