namespace Drayline.MVVM.Models;

/// <summary>Asks for a rating at most twice, at good moments of the first tier, and never one who has refused.</summary>
public sealed class RateSuggestionModel(IPlayerModelService player, IPlayerFrontend frontend)
{
    readonly Value<UnlockMoment?> _nextRateSuggestionMoment = new(null);
    CompositeDisposable _compositeDisposable = [];

    /// <summary>A truck just won is being presented, which no question may disturb.</summary>
    public Value<bool> NewTruckObserveAtTheMoment { get; } = new(false);

    /// <summary>Nothing in the game uses it today.</summary>
    public ReadOnlyReactiveProperty<UnlockMoment?> NextRateSuggestionMoment => _nextRateSuggestionMoment;

    public UnlockMoment FirstSuggestionMoment { get; } = new(0, 1);

    public UnlockMoment SecondSuggestionMoment { get; } = new(0, 6);

    /// <summary>Never where there is no page that takes a rating.</summary>
    public bool NeedToShowRateSuggestion => SocialPages.Current.Rating.Length > 0 && _nextRateSuggestionMoment.Value is { IsUnlocked: true };

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    public IDisposable SetupData()
    {
        _compositeDisposable.Dispose();
        return _compositeDisposable =
        [
            Observable.CombineLatest(
                    player.IsTutorialFinished, NewTruckObserveAtTheMoment, Preferences.ShownRateSuggestions,
                    Preferences.NeverShowRateSuggestion, GetNextRateSuggestionMoment)
                .Subscribe(moment => _nextRateSuggestionMoment.Value = moment),
        ];
    }

    public UnlockMoment? GetNextRateSuggestionMoment(
        bool isTutorialFinished, bool newTruckObserve, int shownSuggestions, bool neverShowSuggestion)
    {
        if (!isTutorialFinished || newTruckObserve || neverShowSuggestion)
            return null;
        return shownSuggestions switch
        {
            0 => FirstSuggestionMoment,
            1 => SecondSuggestionMoment,
            _ => null,
        };
    }

    /// <summary>Counts a question that is shown now. Who is asked late is asked only once.</summary>
    public void MarkShown() => Preferences.ShownRateSuggestions.Value = SecondSuggestionMoment.IsUnlocked ? 2 : 1;

    /// <summary>Ends when the window is closed.</summary>
    public Task ShowSuggestion()
    {
        MarkShown();
        return frontend.AskForRating();
    }

    public void RateNow()
    {
        NeverShow();
        SocialPages.Open(SocialPages.Current.Rating);
    }

    public void NeverShow() => Preferences.NeverShowRateSuggestion.Value = true;
}
