using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Visuals;
using Velmora.Engine.Input;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Base of the windows that show the team of the selected race, in its colour.</summary>
public abstract class TeamWindow : Window
{
    /// <summary>Stands in where a race names nobody.</summary>
    protected const string DefaultRacer = "Ivan";

    readonly List<Graphic> _colorTier = [];
    Image _teamLogo = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowTeam;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected static LevelModel Level => Managers.Player.SelectedLevelModel.Value!;
    protected static CarTierEnum Tier => Level.RaceConfigServerData?.Tier ?? CarTierEnum.TIER_1;

    protected override void OnActivate()
    {
        base.OnActivate();
        _colorTier.ForEach(surface => surface.Colour = TierConstants.GetColor(Tier).WithAlpha(surface.Colour.A));
        _teamLogo.Sprite = TeamPictures.Logo(Tier);
    }

    /// <summary>A click or a key ends what moves, and with that a window that goes by itself.</summary>
    protected void LetSkip()
    {
        if (GameManager.Instance is not { } game)
            return;
        var keys = Observable.EveryUpdate().Where(static _ => Platform.Input.WasPressed(Key.Return) || Platform.Input.WasPressed(Key.Space));
        game.ClickStream.Merge(game.CancelStream).AsUnitObservable().Merge(keys)
            .Subscribe(_ => Object.GetAllBelow<TweenAnimation>().ForEach(static animation => animation.Tween.Complete()))
            .AddTo(ActivateDisposables);
    }
}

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

/// <summary>Base of the windows that show the racer of the selected race with his truck.</summary>
public abstract class RacerWindow : TeamWindow
{
    Portrait _racer = null!;
    RawImage _truckImage = null!;
    Localized _characterNameLocalize = null!, _characterTeamLocalize = null!;

    protected abstract SnapshotType TruckPicture { get; }

    protected override void OnActivate()
    {
        base.OnActivate();
        var racer = Level.RaceConfigServerData?.Racer ?? DefaultRacer;
        _racer.Sprite = TeamPictures.Racer(Tier, racer);
        _characterNameLocalize.Term = ProjectConstants.BossNameTerm(racer);
        _characterTeamLocalize.Term = ProjectConstants.BossTeamNameTerm(Tier);

        var preview = CarPreviewCache.Get(Level.Competitor, TruckPicture).AddTo(ActivateDisposables);
        Bind(preview.Texture, picture => _truckImage.Picture = picture);
        preview.UpdatePreviewTextureAsync().RunLogged();
    }
}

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

/// <summary>A racer of the other team speaks; the player goes on with the button.</summary>
public abstract class BossMessageWindow : RacerWindow
{
    UIButton _buttonContinue = null!;
    Localized _messageLocalize = null!;
    UITruckCard _characterTruckCard = null!;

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

/// <summary>Before a race of the higher tiers.</summary>
public sealed class BossGreetingWindow : BossMessageWindow
{
    protected override Action AfterHide => static () =>
    {
        if (Managers.Player.SelectedLevelModel.Value is { } level)
            MainEventsHelper.ToGame(level);
    };

    protected override string GetMessageTerm(string? raceUid) => "BossGreetings/" + raceUid;
}

/// <summary>After a career race that was won.</summary>
public sealed class BossDefeatedWindow : BossMessageWindow
{
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowEnemyDefeated;

    protected override Action AfterHide => static () => RaceEventsHelper.Exit(false);
}
