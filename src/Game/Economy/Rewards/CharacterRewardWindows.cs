/*
 * Holds the skippable windows that lead up to the cards of a reward: a closed chest, a truck box,
 * the rank completed and the rank begun. Each sets its text in OnActivate, after the base class
 * has done its part. The truck box also needs SetTruckBoxType, which chooses its picture.
 */
using System.Globalization;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>"Let's see what's inside": a closed chest, and the one who hands it over.</summary>
public class CharacterChestOpenWindow : SkippableCharacterWindow
{
    Localized _localizedTitle = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowChest;

    protected override void OnActivate()
    {
        base.OnActivate();
        _localizedTitle.Term = "Windows/Character/ChestOpen/Title";
    }
}

/// <summary>The same for a box with a truck.</summary>
public sealed class CharacterTruckBoxOpenWindow : CharacterChestOpenWindow
{
    Image _truckBox = null!;

    /// <summary>Names of the pictures: the silver box, the golden one.</summary>
    public string[] TruckBoxClass { get; set; } = [];

    public override SoundsEnum ShowSound => SoundsEnum.OpenTruckBox;

    public void SetTruckBoxType(ChestEnum truckBox)
    {
        // The numbers are places in TruckBoxClass: GoldTruck gives 1, the second name. Any other
        // chest gives -1 and no picture.
        var picture = truckBox switch { ChestEnum.SilverTruck => 0, ChestEnum.GoldTruck => 1, _ => -1 };
        // TruckBoxClass starts empty, so both names must be there before a truck chest is set, or
        // the index throws.
        _truckBox.Sprite = picture >= 0 ? Platform.Ui.FindSprite(TruckBoxClass[picture]) : null;
        // Without a sprite the image is switched off, and a later call with a picture switches it
        // on again.
        _truckBox.Enabled = _truckBox.Sprite != null;
    }
}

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
        _localizedTitle.SetParameter(
            LocalizationTermParams.Windows.ProgressToNewRank.RankValue, Managers.Player.RankRewarded.Value.ToString(CultureInfo.CurrentCulture));
    }
}

/// <summary>The rank that begins.</summary>
public sealed class CharacterNewRankWindow : SkippableCharacterWindow
{
    Text _labelNewRank = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowsShowNewRank;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        // RankRewarded is the rank completed, so 4 there shows "5" here.
        _labelNewRank.Text = (Managers.Player.RankRewarded.Value + 1).ToString(CultureInfo.CurrentCulture);
    }
}
