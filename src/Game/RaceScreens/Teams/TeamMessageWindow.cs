using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The other team lines up, before the first race of its tier.</summary>
public sealed class TeamMessageWindow : TeamWindow
{
    Localized _teamName = null!;
    readonly List<Image> _characterImages = [];

    protected override void OnActivate()
    {
        base.OnActivate();
        var racers = Managers.Player.SelectedTierModel.Value!.CareerLevels
            .Select(static level => level.RaceConfigServerData?.Racer ?? DefaultRacer).Distinct().Reverse().ToArray();

        // The boss stands in the middle, before the others.
        for (var i = 0; i < _characterImages.Count; i++)
        {
            var image = _characterImages[^(i + 1)];
            image.Object.ActiveSelf = i < racers.Length;
            if (i < racers.Length)
                image.Sprite = TeamPictures.Racer(Tier, racers[i]);
        }
        _teamName.Term = ProjectConstants.BossTeamNameTerm(Tier);
        LetSkip();
    }
}
