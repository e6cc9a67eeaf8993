/*
 * Shows a tier's ladder levels through the shared story list and adds a bar with the part already
 * won.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The ladder of a tier.</summary>
public sealed class StartLadderRaceWindow : StoryRaceWindow
{
    Bar _progress = null!;

    public override string LocalizedName => "Windows/StartRace/Tournament/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Tournament/Description";

    protected override List<LevelModel> _Levels => Player.SelectedTierModel.Value?.LadderLevels ?? [];

    protected override void OnActivate()
    {
        base.OnActivate();
        // 3 won of 12 gives 0.25; the floor of 1 makes an empty ladder 0 instead of dividing by
        // zero.
        _progress.Value = _Levels.Count(static level => level.IsCompleted.Value) / MathF.Max(_Levels.Count, 1);
    }
}
