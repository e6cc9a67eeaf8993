using Drayline.Config;
using Drayline.Visuals;

namespace Drayline.UI;

/// <summary>The next racer of the first tier, for a moment.</summary>
public sealed class TeamMemberPresentationWindow : RacerWindow
{
    /// <summary>Seconds until his truck is heard.</summary>
    const double SoundDelay = 0.1;

    protected override SnapshotType TruckPicture => SnapshotType.GarageTeamPresentation;

    protected override void OnActivate()
    {
        base.OnActivate();
        LetSkip();
        Observable.Timer(TimeSpan.FromSeconds(SoundDelay))
            .Subscribe(static _ => UISounds.Play(SoundsEnum.UiWindowShowChestCollect)).AddTo(ActivateDisposables);
    }
}
