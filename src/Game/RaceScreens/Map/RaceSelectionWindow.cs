using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Helpers.ScrollView;
using Drayline.UI.Windows;
using Velmora.Engine.Input;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>
/// The race map. Each time it opens it looks where it looked last, goes to the races that are new, one by one, and then opens the race
/// that somebody has asked for.
/// </summary>
public sealed class RaceSelectionWindow : Window
{
    KeyHint _dragKey = null!, _wheelKey = null!;
    SceneObject _keys = null!, _nextRace = null!, _skip = null!;
    RaceSelectionMapWorldObject? _raceSelectionMapWorldObject;
    CancellationTokenSource _opening = new();
    bool _wasOnTop, _hasPointed;

    /// <summary>Too large to be read when the player has already clicked.</summary>
    public static string[] MapSprites => ["race_map", .. Enumerable.Range(1, 5).Select(static tier => $"race_map_tier_{tier}")];

    /// <summary>The races whose window opens with the map; none for the map alone.</summary>
    public LevelTypeEnum RaceToOpen { get; set; }

    /// <summary>The tier to show.</summary>
    public CarTierEnum TierToOpen { get; set; }

    /// <summary>The opening is over: the player can choose.</summary>
    public bool IsActivated { get; private set; }

    public IReadOnlyList<TierPanel> TierPanels => Map.TiersScrollView.CellList;

    public override string LocalizedName => "Labels/RaceMap";
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    // The map lies in the garage's scene and goes with it, while the window stays.
    public RaceSelectionMapWorldObject Map => _raceSelectionMapWorldObject.Alive()
        ? _raceSelectionMapWorldObject!
        : _raceSelectionMapWorldObject = Template.Create<RaceSelectionMapWorldObject>(folder: "parts");

    bool IsOnTop => _manager.LastWindow.CurrentValue == this;

    static IPlayerModelService Player => Managers.Player;
    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    /// <summary>Builds the marks and works out how fast their opponents are, which takes several frames the first time.</summary>
    public void Prepare()
    {
        Map.Object.ActiveSelf = true;
        Map.UpdateTiers();
        Map.Object.ActiveSelf = false;
    }

    public void FocusPoint(Vector3 position, ScrollSnapFocusType focusType) => Map.FocusPoint(position, focusType);

    /// <summary>Ends when the map has come to rest there.</summary>
    public async Task FocusPointAsync(Vector3 position, ScrollSnapFocusType focusType)
    {
        FocusPoint(position, focusType);
        await Platform.Loop.Until(() => !Map.Alive() || !Map.ScrollSnap.IsSnap, token: DestroyToken);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        (_dragKey.Key, _wheelKey.Key) = (Translation.Text("Labels/Drag"), Translation.Text("Labels/MouseWheel"));
        _opening = new();
        _keys.ActiveSelf = _skip.ActiveSelf = _hasPointed = false;
        LetPointerThrough(true);
        Open(_opening.Token).RunLogged();
        Platform.Ui.Content.Sprites.Prepare([.. StartWindowSprites().Intersect(Platform.Ui.Content.Sprites.Names)]).RunLogged();
    }

    protected override void OnDeactivate()
    {
        _opening.Cancel();
        IsActivated = _wasOnTop = false;
        LetPointerThrough(false);
        // Whoever leaves before it is shown has not moved it.
        if (_raceSelectionMapWorldObject.Alive() && Map.Object.ActiveSelf)
        {
            Preferences.MapFocusPoint.Value = -Map.ScrollSnap.ScrollRect.Content!.LocalPosition / Map.ScrollSnap.ScrollRect.Content.LocalScale;
            Preferences.MapZoom.Value = Map.Zoom;
            Map.Object.ActiveSelf = false;
        }
        base.OnDeactivate();
    }

    /// <summary>Return leads to the next race, unless the keys have chosen a mark.</summary>
    protected override void OnUpdate()
    {
        // The press that closes a window above the map is not meant for it.
        var listens = _wasOnTop && IsOnTop;
        _wasOnTop = IsActivated && IsOnTop;
        // Unseen it would give its memory back, and be missing when the window above it closes.
        if (IsActivated && !IsOnTop)
            Platform.Ui.Content.Sprites.Prepare("race_map").RunLogged();
        var nextRace = listens ? MarkOfNextRace()?.ButtonShowRaceWindow : null;
        // Told only while it is true: not while new places appear.
        (_keys.ActiveSelf, _nextRace.ActiveSelf) = (listens, nextRace is not null);
        if (Platform.Input.WasPressed(Key.Return) && Platform.Ui.Focus is not { IsShown: true, Current: not null })
            nextRace?.Submit();
    }

    /// <summary>Another one of its tier, when the player has not been shown it yet.</summary>
    RaceSelectionMark? MarkOfNextRace()
    {
        if (NextRace.Find(Player) is not { RaceConfigServerData.Tier: var tier } race)
            return null;
        return TierPanels.FirstOrDefault(panel => panel.Tier == tier)?.Marks
            .Where(static mark => mark is { IsVisible: true, ButtonShowRaceWindow.IsInteractable: true })
            .OrderByDescending(mark => mark.LevelType == race.LevelType).FirstOrDefault();
    }

    protected override void OnDestroy()
    {
        if (_raceSelectionMapWorldObject.Alive())
            _raceSelectionMapWorldObject!.Object.Destroy();
        base.OnDestroy();
    }

    /// <summary>What the windows behind the marks will show: read while the player looks at the map.</summary>
    static IEnumerable<string> StartWindowSprites() =>
    [
        "Sprites/Heads/Duke", .. StartSeriesRaceWindow.FirstPictures, "calendar_truck", SpritesLoader.GetCharacter(CarTierEnum.TIER_1, "Duke"),
        .. from tier in Player.Tiers
           where !tier.IsLocked.CurrentValue
           from races in new[] { tier.CareerLevels, tier.LadderLevels }
           let racer = races.Find(static race => !race.IsCompleted.Value)?.RaceConfigServerData?.Racer ?? ""
           from portrait in new[] { SpritesLoader.GetCharacter(tier.Tier, racer), SpritesLoader.GetFreeDriver(racer) }
           select portrait,
    ];

    /// <summary>The garage's window for its camera lies between the player and the map.</summary>
    void LetPointerThrough(bool isThrough)
    {
        if (_manager.FindWindow<InteractionWindow>()?.CanvasGroup is { } group)
            group.BlocksPointer = !isThrough;
    }

    async Task Open(CancellationToken token)
    {
        try
        {
            await ShowMap(token);
            await ShowNewPlaces(token);
            token.ThrowIfCancellationRequested();
            Bind(Player.MaxUnlockedTierModel, ShowTier);
            // Such as at midnight.
            var daily = Player.DailyRaceModel;
            Bind(
                daily.IsUnlocked.CombineLatest(daily.IsAvailable, static (isUnlocked, isAvailable) => isUnlocked && isAvailable)
                    .DistinctUntilChanged().Skip(1).Where(isOpen => isOpen && IsOnTop),
                _ => _ShowDailyHint());
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            // The map stays usable, whatever went wrong on the way.
            Logger.LogException(error);
        }
        if (!token.IsCancellationRequested)
            IsActivated = true;
    }

    async Task ShowMap(CancellationToken token)
    {
        var best = Player.MaxUnlockedTierModel.CurrentValue;
        foreach (var tier in Player.Tiers)
            if (!tier.IsLocked.CurrentValue && tier != best)
                Array.ForEach(Enum.GetValues<LevelTypeEnum>(), tier.MarkRaceSelectionMarkShown);

        // The map, and the shades over what is locked, may have given their memory back since they were last seen.
        var shades = Player.Tiers.Where(static tier => tier.IsLocked.CurrentValue).Select(static tier => $"race_map_tier_{(int)tier.Tier}");
        await Platform.Ui.Content.Sprites.Prepare(["race_map", .. shades]).SuppressThrow();
        token.ThrowIfCancellationRequested();
        Map.Object.ActiveSelf = true;
        Map.UpdateTiers();
        BindDailyRace();
        Map.Zoom = Preferences.MapZoom.Value;
        FocusPoint(_GetInitialFocusPoint(), ScrollSnapFocusType.Immediate);
        ((CustomScrollRect)Map.ScrollSnap.ScrollRect).DragEnabled = Managers.Tutorial.IsFinished.CurrentValue;

        // Until all that is new has its size.
        await Platform.Loop.NextFrame(token: token);
        FocusPoint(_GetInitialFocusPoint(), ScrollSnapFocusType.Immediate);
    }

    /// <summary>Where the player left it; at first the highest tier that has something to show.</summary>
    Vector3 _GetInitialFocusPoint()
    {
        var content = Map.ScrollSnap.ScrollRect.Content!;
        if (Preferences.MapFocusPoint.Value is { } last)
            return content.ToWorld(last) + Map.GetWorldOffset();
        var panel = TierPanels.OrderBy(static panel => panel.Tier)
            .LastOrDefault(static panel => panel.Marks.Any(static mark => mark is { IsVisible: true, IsVisibleByDefault: true }));
        return panel is null ? content.Position : _GetAveragePosition(panel);
    }

    static Vector3 _GetAveragePosition(TierPanel panel)
    {
        var places = panel.Marks.Where(static mark => mark.IsVisibleByDefault).Select(static mark => mark.Transform.Position).ToArray();
        return places.Length == 0 ? panel.Transform.Position : places.Aggregate(Vector3.Add) / places.Length;
    }

    async Task ShowNewPlaces(CancellationToken token)
    {
        var tour = new RaceMapTour(this);
        // It needs a word of explanation, and who wants to see another race has no ear for it.
        var (ladder, isExplained) = (NewLadder(), TierToOpen == CarTierEnum.UNKNOWN);
        if (Player.MaxUnlockedTierModel.CurrentValue is { } tier)
            foreach (var mark in TierPanels.FirstOrDefault(panel => panel.Tier == tier.Tier)?.Marks ?? [])
                if (mark.IsVisibleByDefault && (mark == ladder ? isExplained : !tier.ShownNewRaceSelectionMarkNotifications.Contains(mark.LevelType)))
                    tour.Add(mark, () =>
                    {
                        Preferences.NotifiedOfUnlockedLadder.Value |= mark == ladder;
                        tier.MarkRaceSelectionMarkShown(mark.LevelType);
                        mark.IsVisible |= mark == ladder;
                    });
        var daily = Player.DailyRaceModel;
        if (daily.IsUnlocked.CurrentValue && !daily.ShownNewMarkNotification.CurrentValue)
            tour.Add(Map.TiersScrollView.ButtonDailyRace, daily.MarkNewMarkNotificationShown);

        if (!tour.IsNeeded)
            return;
        _skip.ActiveSelf = true;
        await tour.Run(token);
        _skip.ActiveSelf = false;
        if (ladder is not null && isExplained)
            await PointAt(ladder, "Windows/RaceSelection/LadderUnlockedHint_v2");
    }

    /// <summary>That of the first tier, until it was explained.</summary>
    RaceSelectionMark? NewLadder() =>
        !Preferences.NotifiedOfUnlockedLadder.Value && Managers.Tutorial.IsFinished.CurrentValue
        && Player.MaxUnlockedTierModel.CurrentValue is { Tier: CarTierEnum.TIER_1 } tier
        && !tier.LadderLevels.Exists(static level => level.IsCompleted.Value)
            ? TierPanels.FirstOrDefault(static panel => panel.Tier == CarTierEnum.TIER_1)?.Marks.FirstOrDefault(static mark => mark.LevelType == LevelTypeEnum.Ladder)
            : null;

    void BindDailyRace()
    {
        var (mark, daily) = (Map.TiersScrollView.ButtonDailyRace, Player.DailyRaceModel);
        mark.SetDaily(MenuEventHelper.ShowStartDailyRaceWindow);
        mark.IsVisibleByDefault = true;
        daily.IsUnlocked.CombineLatest(daily.ShownNewMarkNotification, static (isOpen, isKnown) => isOpen && isKnown)
            .Subscribe(isShown => mark.IsVisible = isShown).AddTo(ActivateDisposables);
        Bind(daily.IsAvailable, isAvailable => mark.NoticeCounter = isAvailable ? 1 : 0);
    }

    /// <summary>Once a day a character points at the race of the day, as long as it is open.</summary>
    bool _ShowDailyHint()
    {
        var today = Platform.Clock.Now.DayOfYear;
        var daily = Player.DailyRaceModel;
        if (_hasPointed || RaceToOpen != LevelTypeEnum.NotSet || !daily.IsUnlocked.CurrentValue || !daily.IsAvailable.CurrentValue
            || Preferences.LastSessionDayWithHighStakeAvailable.Value == today)
            return false;
        Preferences.LastSessionDayWithHighStakeAvailable.Value = today;
        PointAt(Map.TiersScrollView.ButtonDailyRace, "Windows/RaceSelection/HintHighStake").RunLogged();
        return true;
    }

    /// <summary>Ends when the player has read it. One hint is enough for a visit.</summary>
    async Task PointAt(RaceSelectionMark mark, string term, Characters.Type character = Characters.Type.Chet)
    {
        _hasPointed = true;
        FocusPoint(mark.Transform.Position, ScrollSnapFocusType.Lerp);
        await Managers.Tutorial.ShowTutorialWindow(new TutorialHint
        {
            Target = mark.FocusTransform,
            ArrowTarget = mark.FocusTransform,
            ArrowOffset = new(1.2f, 0.5f),
            MessageTerm = term,
            MessageAlign = MessageAlign.Right,
            CharacterType = character,
            IsFadeActive = true,
            NeedListenTaps = true,
        });
    }

    /// <summary>Once, when the tournaments have opened.</summary>
    void ShowTournamentHint(TierPanel panel)
    {
        if (_hasPointed || Preferences.NotifiedOfUnlockedTournament.Value || !Player.DailyTournamentsModel.TournamentsUnlocked(panel.Tier)
            || panel.Marks.FirstOrDefault(static mark => mark.LevelType == LevelTypeEnum.Tournament) is not { } mark)
            return;
        Preferences.NotifiedOfUnlockedTournament.Value = true;
        PointAt(mark, "Windows/RaceSelection/TournamentUnlockedHint", Characters.Type.Seller).RunLogged();
    }

    /// <summary>A tier has opened, or the map has: goes where somebody wants to go.</summary>
    void ShowTier(ProgressTierModel? best)
    {
        if (best is null || _ShowDailyHint())
            return;
        var wanted = TierToOpen == CarTierEnum.UNKNOWN ? best.Tier : TierToOpen;
        var race = RaceToOpen;
        (TierToOpen, RaceToOpen) = (CarTierEnum.UNKNOWN, LevelTypeEnum.NotSet);
        if (race == LevelTypeEnum.DailyBattle)
        {
            if (!Player.DailyRaceModel.IsUnlocked.CurrentValue)
                return;
            FocusPoint(Map.TiersScrollView.ButtonDailyRace.Transform.Position, ScrollSnapFocusType.Lerp);
            MenuEventHelper.ShowStartDailyRaceWindow();
            return;
        }
        if ((TierPanels.FirstOrDefault(panel => panel.Tier == wanted) ?? TierPanels.LastOrDefault()) is not { } panel)
            return;
        if (race == LevelTypeEnum.NotSet)
        {
            Player.SelectedTierModel.Value = Player.Tiers.Find(tier => tier.Tier == panel.Tier);
            ShowTournamentHint(panel);
            return;
        }
        FocusPoint(_GetAveragePosition(panel), ScrollSnapFocusType.Lerp);
        panel.ShowRaceWindow(race).RunLogged();
    }
}
