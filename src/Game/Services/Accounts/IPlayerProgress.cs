using AWS;
using Drayline.Config;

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
