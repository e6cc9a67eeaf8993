using Drayline.Names;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The sheet of this computer's accounts: choose one, add one, or leave it.</summary>
public sealed class AccountsWindow : Window
{
    RectTransform _accounts = null!;
    InputField _newName = null!;
    UIButton _buttonAdd = null!, _buttonCancel = null!;
    Text _nameHint = null!;
    TaskCompletionSource<LocalAccount?>? _answer;
    LocalAccount? _chosen;

    /// <summary>Above the cover that waits for the sign-in.</summary>
    public override WindowPriority Priority { get => WindowPriority.ProgressConflict; set { } }

    string TypedName => _newName.Text.Trim();

    /// <returns>None when it was closed in any other way.</returns>
    public async Task<LocalAccount?> Choose(CancellationToken cancellationToken)
    {
        var answer = _answer ??= new();
        if (!IsShowing)
            _manager.Show(this);
        await using var closing = cancellationToken.Register(() => Close(null));
        return await answer.Task;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _chosen = null;
        var (listed, profile) = (LocalAccount.Listed, Managers.Profiles.Current);
        _accounts.Object.ActiveSelf = listed.Count > 0;
        CollectionInstantiator.Update<AccountRow, LocalAccount>(_accounts, listed, (row, account) => row.Show(
            account, account.Id == profile?.FacebookID || account.Id == profile?.GoogleId || account.Id == profile?.AppleId, () => Close(account)));

        // The first account is most likely that of the one whose name is on the door.
        _newName.SetWithoutNotice(listed.Count == 0 ? profile?.Nickname ?? "" : "");
        ShowWhetherNameWillDo();
        Bind(_newName.WhenChanged(), _ => ShowWhetherNameWillDo());
        Bind(_newName.WhenSubmitted(), _ =>
        {
            _newName.Submit();
            _buttonAdd.Submit();
        });
        OnClick(_buttonAdd, () => Close(LocalAccount.Find(new LocalAccount(TypedName).Id) ?? new(TypedName)));
        OnClick(_buttonCancel, () => Close(null));
        if (listed.Count == 0)
            _newName.Submit();
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        var answer = _answer;
        _answer = null;
        // Whoever waits opens the next window, which must not happen in the middle of this one's leaving.
        var chosen = _chosen;
        Platform.Loop.Post(() => answer?.SetResult(chosen));
    }

    public override bool OnBackKey()
    {
        Close(null);
        return true;
    }

    void ShowWhetherNameWillDo()
    {
        _buttonAdd.Interactable = NicknameRules.IsName(TypedName);
        _nameHint.Term = TypedName.All(NicknameRules.IsAllowed) ? "Labels/Length" : "Labels/BadSign";
        _nameHint.Alpha = _buttonAdd.Interactable || TypedName.Length == 0 ? 0 : 1;
    }

    void Close(LocalAccount? chosen)
    {
        if (!this.Alive() || !IsShowing)
            return;
        _chosen = chosen;
        _manager.Hide(this);
    }
}
