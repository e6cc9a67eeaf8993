using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>Pays and shows the next rank. Several that wait come one after the other.</summary>
public sealed class NewRankPopupState() : PopupState("NewRankPopupState")
{
    /// <summary>What could not be paid now is asked for again at the next visit, not at once and for ever.</summary>
    protected override async Task Show() =>
        DraylineBlackboard.HasRankRewardFailed = !await Managers.Player.NewRankModel.GetNewRank().SuppressThrow();
}
