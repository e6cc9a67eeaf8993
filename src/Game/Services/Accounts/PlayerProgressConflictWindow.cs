using AWS;
using Drayline.UI.Transitions;

namespace Drayline.UI.Dialogs;

/// <summary>
/// Two progresses side by side, of which the player keeps one. There is no way round the choice, but a window that is
/// cleared away cancels it.
/// </summary>
public sealed class PlayerProgressConflictWindow : Window
{
    const string ConfirmTerm = "Windows/PlayerProgressConflict/ConfirmMessage";

    readonly ConfirmationTask<ProfileMergeAction> _task = new();
    PlayerProgressView _localProgressView = null!, _cloudProgressView = null!;

    public override WindowPriority Priority { get => WindowPriority.ProgressConflict; set { } }

    public Task<ProfileMergeAction> OfferProgress(
        IPlayerProgress localProgress, IPlayerProgress cloudProgress, string localProgressTerm, string cloudProgressTerm)
    {
        if (localProgressTerm.Length > 0)
            localProgress.ButtonTerm = localProgressTerm;
        if (cloudProgressTerm.Length > 0)
            cloudProgress.ButtonTerm = cloudProgressTerm;
        return Offer(localProgress, ConfirmTerm, cloudProgress);
    }

    public Task<ProfileMergeAction> OfferNewProfile()
    {
        var profile = Managers.Profiles.Current!;
        return Offer(
            new NewEmptyProgress(), "Windows/PlayerProgressConflict/ConfirmMessageNew",
            new AlternativePlayerProgress(profile.Progress, profile.LastLogin, showConfirm: false)
            {
                Experience = profile.Exp,
                Gold = profile.Gold,
                Money = profile.Silver,
            });
    }

    Task<ProfileMergeAction> Offer(IPlayerProgress local, string localConfirmTerm, IPlayerProgress cloud)
    {
        // Shown first: the labels of a card can only write once it has woken.
        Managers.Windows.Show(this, WindowTransitions.Basic, Priority);
        _localProgressView.Init(local, localConfirmTerm);
        _cloudProgressView.Init(cloud, ConfirmTerm);
        return _task.StartAsync(new CancellationDisposable().AddTo(ActivateDisposables).Token);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _localProgressView.ClaimObservable.Merge(_cloudProgressView.ClaimObservable).Take(1).Subscribe(action =>
        {
            _task.Finish(action);
            _manager.Hide(this, WindowTransitions.Basic);
        }).AddTo(ActivateDisposables);
    }
}
