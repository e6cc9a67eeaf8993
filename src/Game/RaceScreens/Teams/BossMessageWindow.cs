using Drayline.Config;
using Drayline.Visuals;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A racer of the other team speaks; the player goes on with the button.</summary>
public abstract class BossMessageWindow : RacerWindow
{
    UIButton _buttonContinue = null!;
    Localized _messageLocalize = null!;
    protected UITruckCard _characterTruckCard = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowMan;

    protected override SnapshotType TruckPicture => SnapshotType.GarageBossGreeting;
    protected virtual Action? AfterHide => null;

    /// <summary>Term of what is said before or after the race of that key; empty keeps the template's text.</summary>
    protected virtual string GetMessageTerm(string? raceUid) => "";

    protected override void OnActivate()
    {
        base.OnActivate();
        if (GetMessageTerm(Level.RaceConfigServerData?.UID) is { Length: > 0 } term)
            _messageLocalize.Term = term;
        Level.GetCompetitorPoints();
        _characterTruckCard.UpdateValues(new TruckData(Level.Competitor));
        OnClick(_buttonContinue, Continue);
    }

    public override bool OnBackKey()
    {
        Continue();
        return true;
    }

    void Continue()
    {
        _manager.Hide(this);
        AfterHide?.Invoke();
    }
}
