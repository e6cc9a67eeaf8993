/*
 * Announces the rank last rewarded, filling its number into a translated title at each activation.
 */
using System.Globalization;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The rank that is behind the player.</summary>
public sealed class CharacterProgressToNewRankWindow : SkippableCharacterWindow
{
    Localized _localizedTitle = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowsShowProgressToNewRank;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        _localizedTitle.Term = "Windows/Character/ProgressToNewRank/Title";
        // The number is passed as it is, without adding one: RankRewarded at 4 gives "4", the rank
        // already completed.
        _localizedTitle.SetParameter(
            LocalizationTermParams.Windows.ProgressToNewRank.RankValue, Managers.Player.RankRewarded.Value.ToString(CultureInfo.CurrentCulture));
    }
}
