using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Visuals;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The other team lines up, before the first race of its tier.</summary>
public sealed class TeamMessageWindow : Window
{
    Image _logo = null!;
    Localized _teamName = null!;
    readonly List<Image> _characterImages = [];
    readonly List<Graphic> _coloredImages = [];

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowTeam;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        var tier = Managers.Player.SelectedTierModel.Value!;
        var racers = tier.CareerLevels.Select(static level => level.RaceConfigServerData?.Racer ?? "Ivan").Distinct().Reverse().ToArray();

        // The boss stands in the middle, before the others.
        for (var i = 0; i < _characterImages.Count; i++)
        {
            var image = _characterImages[^(i + 1)];
            image.Object.ActiveSelf = i < racers.Length;
            if (i < racers.Length)
                image.Sprite = TeamPictures.Racer(tier.Tier, racers[i]);
        }
        _coloredImages.ForEach(image => image.Colour = TierConstants.GetColor(tier.Tier).WithAlpha(image.Colour.A));
        _logo.Sprite = TeamPictures.Logo(tier.Tier);
        _teamName.Term = ProjectConstants.BossTeamNameTerm(tier.Tier);
    }
}

/// <summary>The next racer of the first tier with his truck. A click ends what moves.</summary>
public sealed class TeamMemberPresentationWindow : Window
{
    Image _logo = null!, _characterImage = null!;
    readonly List<Graphic> _backgroundColorize = [];
    RawImage _truckImage = null!;
    Localized _bossName = null!;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowTeam;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        var level = Managers.Player.SelectedLevelModel.Value!;
        var tier = level.RaceConfigServerData?.Tier ?? CarTierEnum.TIER_1;
        var racer = level.RaceConfigServerData?.Racer ?? "Ivan";
        _backgroundColorize.ForEach(image => image.Colour = TierConstants.GetColor(tier).WithAlpha(image.Colour.A));
        _characterImage.Sprite = TeamPictures.Racer(tier, racer);
        _bossName.Term = ProjectConstants.BossNameTerm(racer);
        _logo.Sprite = TeamPictures.Logo(tier);

        var preview = CarPreviewCache.Get(level.Competitor, SnapshotType.GarageTeamPresentation).AddTo(ActivateDisposables);
        preview.Texture.Subscribe(picture => _truckImage.Picture = picture).AddTo(ActivateDisposables);
        preview.UpdatePreviewTextureAsync().Run();
        GameManager.Instance?.ClickStream.Subscribe(_ => _Skip()).AddTo(ActivateDisposables);
    }

    public override bool OnBackKey()
    {
        _Skip();
        return true;
    }

    void _Skip() => Object.GetAllBelow<TweenAnimation>().ForEach(static animation => animation.Tween.Complete());
}

/// <summary>A racer of the other team speaks; the player goes on with the button.</summary>
public abstract class BossMessageWindow : Window
{
    UIButton _buttonContinue = null!;
    Localized? _messageLocalize, _characterTeamLocalize;
    Localized _characterNameLocalize = null!;
    Image _characterImage = null!, _teamLogo = null!;
    readonly List<Graphic> _coloredImages = [];
    UITruckCard? _characterTruckCard;
    RawImage? _truckImage;

    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowMan;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected virtual Action? AfterHide => null;

    /// <summary>Term of what is said before or after the race of that key; empty keeps the template's text.</summary>
    protected virtual string GetMessageTerm(string? raceUid) => "";

    protected override void OnActivate()
    {
        base.OnActivate();
        var level = Managers.Player.SelectedLevelModel.Value!;
        var race = level.RaceConfigServerData;
        var (tier, racer) = (race?.Tier ?? CarTierEnum.TIER_1, race?.Racer ?? "Ivan");
        if (_messageLocalize is not null && GetMessageTerm(race?.UID) is { Length: > 0 } term)
            _messageLocalize.Term = term;
        _characterNameLocalize.Term = ProjectConstants.BossNameTerm(racer);
        if (_characterTeamLocalize is not null)
            _characterTeamLocalize.Term = ProjectConstants.BossTeamNameTerm(tier);
        _characterImage.Sprite = TeamPictures.Racer(tier, racer);
        _teamLogo.Sprite = TeamPictures.Logo(tier);
        _coloredImages.ForEach(image => image.Colour = TierConstants.GetColor(tier).WithAlpha(image.Colour.A));
        level.GetCompetitorPoints();
        _characterTruckCard?.UpdateValues(new TruckData(level.Competitor));
        if (_truckImage is not null)
        {
            var preview = CarPreviewCache.Get(level.Competitor, SnapshotType.GarageBossGreeting).AddTo(ActivateDisposables);
            preview.Texture.Subscribe(picture => _truckImage.Picture = picture).AddTo(ActivateDisposables);
            preview.UpdatePreviewTextureAsync().Run();
        }
        _buttonContinue.OnClickAsObservable.Subscribe(_ => _Continue()).AddTo(ActivateDisposables);
    }

    public override bool OnBackKey()
    {
        _Continue();
        return true;
    }

    void _Continue()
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
