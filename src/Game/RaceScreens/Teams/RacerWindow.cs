/*
 * Adds the racer's portrait, name, team and truck to what TeamWindow shows, anew at each
 * activation. Subclasses choose the kind of truck picture.
 */
using Drayline.Visuals;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Base of the windows that show the racer of the selected race with his truck.</summary>
public abstract class RacerWindow : TeamWindow
{
    Portrait _racer = null!;
    protected RawImage _truckImage = null!;
    Localized _characterNameLocalize = null!, _characterTeamLocalize = null!;

    protected abstract SnapshotType TruckPicture { get; }

    protected override void OnActivate()
    {
        base.OnActivate();
        var racer = Level.RaceConfigServerData?.Racer ?? DefaultRacer;
        _racer.Sprite = TeamPictures.Racer(Tier, racer);
        _characterNameLocalize.Term = ProjectConstants.BossNameTerm(racer);
        _characterTeamLocalize.Term = ProjectConstants.BossTeamNameTerm(Tier);

        // Held until ActivateDisposables lets it go. The update is not awaited, so the window
        // opens at once and the picture follows through the binding.
        var preview = CarPreviewCache.Get(Level.Competitor, TruckPicture).AddTo(ActivateDisposables);
        Bind(preview.Texture, picture => _truckImage.Picture = picture);
        preview.UpdatePreviewTextureAsync().RunLogged();
    }
}
