/*
 * Keeps one tournament model per tier, hands the configuration and the profile on to them, and
 * answers which tiers have a tournament or a waiting reward. ApplyConfig creates the models,
 * ApplyProfile starts them empty, and ApplyProfileChanges then fills them from the profile. Their
 * count-downs call back into the two refresh methods here, which ask the backend for new data and
 * let one request of each kind run at a time.
 */
using System.Text;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>The daily tournaments: one for each tier that the configuration has prizes for.</summary>
public sealed class DailyTournamentsModel(IPlayerModelService player, IPlayerBackend backend) : IModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<DailyTournamentsModel>();

    /// <summary>
    /// In the order in which the rewards first name the tiers, so GetNotShownFinishedTournament
    /// prefers the earlier one when several rewards wait.
    /// </summary>
    readonly OrderedDictionary<CarTierEnum, TierTournamentModel> _tournaments = [];
    CompositeDisposable _compositeDisposable = [];
    bool _isRefreshingTournamentsInfo, _isRefreshingTournamentsRegistered;

    /// <summary>The third story race opens them.</summary>
    public static UnlockMoment TournamentUnlockMoment { get; } = new(0, 2);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        _tournaments.Clear();
        foreach (var tier in (additionalConfig.DailyTournamentsRewards ?? []).Select(static row => row.Tier).Distinct())
        {
            _tournaments[tier] = new TierTournamentModel(tier, this, player);
            _tournaments[tier].ApplyConfig(config, additionalConfig);
        }
    }

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        // Ends the bindings to the profile before. The field and the caller then share one object,
        // so either can end the new ones.
        _compositeDisposable.Dispose();
        _logger.Log("ApplyProfile - " + profile.DailyTournamentsDataArrived);
        return _compositeDisposable = [.. _tournaments.Values.Select(tournament => tournament.ApplyProfile(profile))];
    }

    public void ApplyProfileChanges(Profile profile)
    {
        foreach (var tournament in _tournaments.Values)
            tournament.ApplyProfileChanges(profile);
        // Cleared only after the tiers have taken in the profile, so that the arrived data counts
        // as dealt with.
        profile.DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.Nothing;
    }

    /// <param name="tier"><see cref="CarTierEnum.UNKNOWN"/> stands for any.</param>
    public bool IsTournamentAvailable(CarTierEnum tier) => tier == CarTierEnum.UNKNOWN ? _tournaments.Count > 0 : _tournaments.ContainsKey(tier);

    /// <inheritdoc cref="IsTournamentAvailable"/>
    public bool TournamentsUnlocked(CarTierEnum tier) =>
        player.IsTutorialFinished.CurrentValue && IsTournamentAvailable(tier) && TournamentUnlockMoment.IsUnlocked;

    /// <summary>
    /// UNKNOWN is looked up like any other key here, so a true from IsTournamentAvailable for
    /// UNKNOWN does not rule out the exception.
    /// </summary>
    public TierTournamentModel GetCurrentTournament(CarTierEnum tier) => _tournaments.GetValueOrDefault(tier)
        ?? throw new KeyNotFoundException($"TournamentInfo for carTier={tier} not found on ServerData.");

    /// <summary>The tier's tournament, if its reward waits.</summary>
    public TierTournamentModel? GetFinishedTournament(CarTierEnum tier) =>
        _tournaments.GetValueOrDefault(tier) is { IsRewardWaiting: true } tournament ? tournament : null;

    /// <summary>One whose reward waits, and of which the player has not been told.</summary>
    public TierTournamentModel? GetNotShownFinishedTournament()
    {
        // Asked in every frame of the home screen.
        foreach (var (_, tournament) in _tournaments)
            if (tournament.IsRewardWaiting && !PlayerPreferencesSingleton.Instance.ShownFinishedTournamentNotifications.Contains(tournament.Id!))
                return tournament;
        return null;
    }

    /// <summary>All tiers end together; while one request is under way the others are dropped.</summary>
    public async Task RefreshNewTournamentsInfo()
    {
        // No await lies between check and set, so two calls on one thread cannot both pass. A
        // dropped call returns at once, without waiting for the running request.
        if (_isRefreshingTournamentsInfo)
            return;
        _isRefreshingTournamentsInfo = true;
        // A failure must not throw here, or the flag would stay set and block later refreshes.
        await backend.RenewTournamentsInfo().SuppressThrow();
        _isRefreshingTournamentsInfo = false;
    }

    /// <inheritdoc cref="RefreshNewTournamentsInfo"/>
    public async Task RefreshNewTournamentsRegistered()
    {
        // A flag of its own lets this run beside the other request. An entry without a time
        // expires at its finish, so two triggers in TierTournamentModel fire at about the same
        // moment, and the second is dropped while the first is under way.
        if (_isRefreshingTournamentsRegistered)
            return;
        _isRefreshingTournamentsRegistered = true;
        await backend.RenewTournamentsRegistered().SuppressThrow();
        _isRefreshingTournamentsRegistered = false;
    }

    public void PrintTournamentInfo()
    {
        // Without a current profile nothing is logged.
        if (Managers.Profiles.Current is not { } profile)
            return;
        var text = new StringBuilder(4096).AppendLine("TournamentsInfo");
        foreach (var info in profile.DailyTournamentsInfoCurrent)
            text.AppendLine($"Tier:{info.Tier} Finish:{info.FinishTime}");
        text.AppendLine("Tournaments");
        foreach (var own in profile.DailyTournaments)
            text.AppendLine($"Tier:{own.Tier} ID:{own.ID} Finish:{own.FinishTime} F:{own.Rewarded} Time:{own.Time}");
        _logger.Log(text.ToString());
    }
}
