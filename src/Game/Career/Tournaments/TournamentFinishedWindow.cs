/*
 * Shows the tier and remaining claim time of a finished tournament that has not been announced.
 * Going to the results and closing both record its id through MarkAnnounced, while Leave, used
 * when the tournament is missing or expired, records nothing.
 */
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Tells the player, once, that a tournament is over and its reward waits.</summary>
public sealed class TournamentFinishedWindow : Window
{
    TierPlate _localizedTier = null!;
    Graphic _colorTier = null!;
    UIButton _showResult = null!, _close = null!, _faqButton = null!;
    UITimerValue _timer = null!;
    SceneObject _timerBlock = null!;
    string? _tournamentId;

    protected override void OnActivate()
    {
        base.OnActivate();
        var tournament = Managers.Player.DailyTournamentsModel.GetNotShownFinishedTournament();
        _tournamentId = tournament?.Id;
        // Bound before the null check, so that closing works without a tournament too.
        OnClick(_close, Close);
        if (tournament is null)
        {
            Leave("Finished not shown tournament does not exist");
            return;
        }
        var tier = TierConstants.GetAttributes(tournament.Tier);
        _colorTier.Colour = tier.Color.WithAlpha(_colorTier.Colour.A);
        _localizedTier.Tier = (int)tournament.Tier;
        _localizedTier.Label.Object.GetOrAdd<Localized>().SetParameter(LocalizationTermParams.Tiers.Abbreviation.TierLabel, tier.Label);
        OnClick(_faqButton, static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.StartTournamentWindowPublishId));
        OnClick(_showResult, () =>
        {
            MarkAnnounced();
            MainEventsHelper.ToTournamentRewarding(tournament.Tier);
        });
        Bind(tournament.ServerTimerExpireFinish, seconds =>
        {
            _timerBlock.ActiveSelf = seconds <= TournamentTexts.RewardWarningSeconds;
            _timer.SetSeconds(seconds);
            // The reward is gone below one second, or when the model has moved on to another id
            // than the one read at opening.
            if (seconds < 1 || tournament.Id != _tournamentId)
                Leave("Finished not shown tournament is expired");
        });
    }

    public override bool OnBackKey()
    {
        Close();
        return true;
    }

    void Close()
    {
        // Recorded before the menu opens, so that a check made there already finds the id in the
        // list.
        MarkAnnounced();
        MenuEventHelper.ShowHomeMenu();
    }

    void Leave(string why)
    {
        Logger.LogWarning(why);
        MenuEventHelper.ShowHomeMenu();
    }

    void MarkAnnounced()
    {
        var announced = PlayerPreferencesSingleton.Instance.ShownFinishedTournamentNotifications;
        // The id is null if no tournament was found. One already in the list is not added again,
        // so repeated calls do no harm.
        if (_tournamentId is { } id && !announced.Contains(id))
            announced.Add(id);
    }
}
