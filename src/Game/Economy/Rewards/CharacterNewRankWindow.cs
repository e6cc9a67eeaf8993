/*
 * Shows the number of the rank after the last rewarded one, read anew at each activation.
 */
using System.Globalization;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The rank that begins.</summary>
public sealed class CharacterNewRankWindow : SkippableCharacterWindow
{
    Text _labelNewRank = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowsShowNewRank;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        // With RankRewarded at 4 the label reads "5".
        _labelNewRank.Text = (Managers.Player.RankRewarded.Value + 1).ToString(CultureInfo.CurrentCulture);
    }
}
