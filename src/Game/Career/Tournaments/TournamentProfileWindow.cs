/*
 * Fetches and shows the profile of a player from the standings. ShowFor takes the pressed player
 * from the blackboard, gets the profile from the backend, stores it in the player info dictionary
 * and shows the window. OnActivate then reads it back from there by user ID, so the storing has to
 * come first. The same window serves the own profile and those of others, and chooses its buttons
 * accordingly.
 */
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Server;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>What somebody in the standings shows of themselves. Another player's name can be reported; the player's own can be changed.</summary>
public sealed class TournamentProfileWindow : BaseLocalProfileWindow
{
    Text _rank = null!, _experience = null!;
    Bar _rankProgress = null!;
    UIAvatarCustomizable _avatarCustomizable = null!;
    SceneObject _ownButtons = null!, _signInButtonsRoot = null!;
    UIButton _buttonReportPlayer = null!;
    TournamentProfileStatsScrollView _playerInfoScrollView = null!;

    /// <summary>Set before the window is shown.</summary>
    public DailyTournamentPlayer DailyTournamentPlayer { get; set; } = new();

    /// <summary>Fetches the profile of the player whose row was pressed, and shows it. Without one the state goes back.</summary>
    public static async Task ShowFor(DraylineState state)
    {
        var player = DraylineBlackboard.DailyTournamentPlayer;
        // Stays default when there is no player, no ID or no answer, so one comparison below
        // covers all three.
        PlayerInfo info = default;
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
        {
            if (player?.UserID is { } id)
                info = (await Backend.GetPlayerInfo(id).SuppressThrow()).Value;
        }
        // The state may have been left during the fetch; the window would then open over another
        // one.
        if (!state.IsCurrent)
            return;
        if (info == default)
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(new ErrorMessage("Windows/MessageBox/Tournament/NoProfile"));
            // Asked again, because the state may also have changed while the message was open;
            // going back then would leave the wrong state.
            if (state.IsCurrent)
                CommonEventsHelper.ReturnToPreviousState();
            return;
        }
        // Info differs from default only if an ID was found, so neither the player nor the ID is
        // null here.
        Managers.Player.PlayerInfoModel.PlayerInfoDictionary[player!.UserID!] = info;
        var window = Managers.Windows.GetWindow<TournamentProfileWindow>();
        window.DailyTournamentPlayer = player;
        Managers.Windows.Show(window);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        var player = DailyTournamentPlayer;
        var isSelf = player.UserID == Managers.Profiles.Current?.ID;
        _ownButtons.ActiveSelf = _signInButtonsRoot.ActiveSelf = isSelf;
        _buttonReportPlayer.Object.ActiveSelf = !isSelf;
        // Report switches the button off, and the window may be shown again for another player.
        _buttonReportPlayer.Interactable = true;
        OnClick(_buttonReportPlayer, Report);
        ActivateDisposables.Add(TournamentTexts.ShowIdentity(player, isSelf, name => Nickname = name, _avatarCustomizable));

        // Without a stored profile info is default, and the window shows no experience.
        Managers.Player.PlayerInfoModel.PlayerInfoDictionary.TryGetValue(player.UserID ?? "", out var info);
        var (rank, into, span) = ConfigManager.AdditionalConfig.Rank.GetRankData(Math.Max(info.Exp, 0));
        _rank.Text = $"{rank + 1}";
        // With 30 of 120 points the bar is a quarter full; a span of 0 would divide by zero, so
        // the bar stays empty.
        _rankProgress.Value = span > 0 ? (float)into / span : 0;
        _experience.Text = $"{into.Grouped()} / {span.Grouped()}";
        _playerInfoScrollView.Show(info);
    }

    async Task Report()
    {
        var player = DailyTournamentPlayer;
        if (!await Managers.Dialogs.ShowCharacterQuestionWindow(new ReportNicknameMessage()))
            return;
        // Switched off before the request, so a second click cannot send the report twice. It
        // stays off even if the request fails, until the window is activated again.
        _buttonReportPlayer.Interactable = false;
        await Backend.PlayerReport(player.UserID ?? "", Backend.ReportReasonEnum.Nickname, player.Nickname ?? "").SuppressThrow();
    }
}
