using System.Numerics;
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The bar of the login and of every way between two places.</summary>
public sealed class LoadingWindow : Window
{
    const int TipCount = 10;
    const string Title = "background_loading";

    Image? _progressBarImage = null;
    Text? _percent = null, _tip = null;
    string _shownPicture = Title;
    RawImage _picture = null!;
    Image _mark = null!;
    SceneObject _race = null!;
    Text _place = null!, _distance = null!;
    TierPlate _tier = null!;
    UIButton _buttonHelpShift = null!;

    // It stays up while everything else is cleared away.
    public LoadingWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Loading;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        if (_tip.Alive())
            _tip.Term = $"Tips/{Rand.Next(TipCount) + 1}";
        OnClick(_buttonHelpShift, HelpShiftClicked);
    }

    /// <summary>A fade or a dialog above this window wants all its frames.</summary>
    protected override void OnUpdate() =>
        Platform.Loop.IsHurried = !IsLeaving && CanvasGroup is null or { Alpha: 1 } && _manager.LastWindow.CurrentValue == this;

    protected override void OnDeactivate()
    {
        Platform.Loop.IsHurried = false;
        base.OnDeactivate();
    }

    /// <summary>
    /// Says where it goes, before the window shows: to a race with its kind of place, tier and distance, anywhere else with the game's name.
    /// </summary>
    public async Task Announce(LevelModel? race)
    {
        // The kinds of places have a picture each, whatever the light: "Port_Night" shows "loading_Port".
        var picture = race is null ? Title : $"loading_{race.SceneName.Split('_')[0]}";
        var sprites = Platform.Ui.Content.Sprites;
        if (!sprites.Names.Contains(picture))
            picture = Title;
        if (picture != _shownPicture)
        {
            await sprites.Prepare(picture).SuppressThrow();
            _picture.Picture = Platform.Ui.FindSprite(picture)?.Texture;
            _shownPicture = picture;
        }
        _mark.Object.ActiveSelf = race is null;
        _race.ActiveSelf = race is not null;
        if (race is null)
            return;
        // Its name goes on with the time of day, which the picture need not have: "Port road, night".
        _place.Text = Translation.Text($"TrackNames/{race.SceneName}").Split(", ")[0];
        // The first race of all has neither.
        _tier.Object.ActiveSelf = _distance.Object.ActiveSelf = race.RaceConfigServerData is not null;
        _distance.Term = StartRaceWindow.GetDistanceLocalizeTerm(race.RaceDistanceType);
        var tier = race.RaceConfigServerData?.Tier ?? CarTierEnum.TIER_1;
        _tier.Tier = (int)tier;
        _tier.Label.Object.GetOrAdd<Localized>().SetParameter(LocalizationTermParams.Tiers.Abbreviation.TierLabel, TierConstants.GetLabel(tier));
    }

    public void HelpShiftClicked() => HelpshiftComponent.Instance.onShowFAQClick();

    /// <param name="progress">0 to 1.</param>
    public void SetProgress(float progress)
    {
        if (_progressBarImage.Alive())
            _progressBarImage.RectTransform.AnchorMax = new Vector2(progress, 1);
        if (_percent.Alive())
            _percent.Text = $"{progress * 100:0}%";
    }
}
