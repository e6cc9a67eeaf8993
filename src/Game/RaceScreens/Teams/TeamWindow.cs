using Drayline.Config;
using Drayline.MVVM.Models;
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
