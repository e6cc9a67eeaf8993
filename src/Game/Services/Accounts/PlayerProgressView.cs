/*
 * Fills one card with a progress and turns a click on its button into a claim. Init writes the
 * labels and wires the button; Claim asks for confirmation where the progress demands it and then
 * publishes the merge action, which the owning window takes as the player's answer.
 */
using AWS;
using Velmora.Engine.UI;

namespace Drayline.UI.Dialogs;

/// <summary>The card of one progress.</summary>
public sealed class PlayerProgressView : Component
{
    readonly Subject<ProfileMergeAction> _claimObservable = new();
    readonly SerialDisposable _claimDisposable = new();
    Localized _progressPlace = null!, _lastPlaying = null!, _rank = null!;
    TierPlate _tierColor = null!;
    Text _moneyNumber = null!, _goldNumber = null!;
    UIButton _claimButton = null!;

    /// <summary>The player has chosen this card, and confirmed it where that is asked for.</summary>
    public Observable<ProfileMergeAction> ClaimObservable => _claimObservable;

    public void Init(IPlayerProgress progress, string confirmMessageTerm)
    {
        _claimButton.Term = progress.ButtonTerm;
        // Assigning disposes the handler of an earlier Init, so a card that is filled again does
        // not also claim for its former progress.
        _claimDisposable.Disposable = _claimButton.WhenClicked(() => Claim(progress, confirmMessageTerm));

        _progressPlace.Term = progress.IsLocalProgress
            ? "Windows/PlayerProgressConflict/OnThisDevice"
            : "Windows/PlayerProgressConflict/OnTheCloud";
        _lastPlaying.Term = progress.IsLocalProgress
            ? "Windows/PlayerProgressConflict/CurrentlyPlaying"
            : "Windows/PlayerProgressConflict/LastPlayed";
        // Has to come after the two assignments above: a new profile also reports IsLocalProgress
        // as true, and would otherwise be labelled as the one being played.
        if (progress.MergeAction == ProfileMergeAction.MergeUsingNew)
            (_progressPlace.Term, _lastPlaying.Term) = ("Windows/PlayerProgressConflict/New", "Windows/PlayerProgressConflict/NewDescription");
        _lastPlaying.SetParameter("Date", progress.LastPlayingDate.ToString("d", Languages.Culture));
        _tierColor.Tier = (int)progress.MaxTierAvailable;
        _tierColor.Text = Translation.Text("Tiers/Tier",
            new Dictionary<string, string> { ["TierLabel"] = TierConstants.GetLabel(progress.MaxTierAvailable) });
        // Ranks are shown one higher than they are stored, so a Rank of 0 reads as 1.
        _rank.SetParameters($"{ConfigManager.AdditionalConfig.Rank.GetRankData(progress.Experience).Rank + 1}");
        _moneyNumber.Text = TextMeshStyles.CashStyle(progress.Money);
        _goldNumber.Text = TextMeshStyles.GoldStyle(progress.Gold);
    }

    async Task Claim(IPlayerProgress progress, string confirmMessageTerm)
    {
        // With ShowConfirm false no dialog opens. A refused confirmation publishes nothing, and
        // the button stays wired for another try.
        if (!progress.ShowConfirm || await Managers.Dialogs.ShowConfirmProfileWindow(confirmMessageTerm))
            _claimObservable.OnNext(progress.MergeAction);
    }

    protected override void OnDestroy()
    {
        _claimDisposable.Dispose();
        _claimObservable.Dispose();
    }
}
