using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Interrupts the home screen once, and finishes when the player is done with it.</summary>
public abstract class PopupState(string name) : DraylineState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        Present().RunLogged();
    }

    /// <summary>Ends however the presentation does: a pop-up that fails must not hold up the garage.</summary>
    async Task Present()
    {
        try
        {
            await Show();
        }
        finally
        {
            Finish();
        }
        AfterFinish();
    }

    protected abstract Task Show();

    /// <summary>Leads on, from the state that is over.</summary>
    protected virtual void AfterFinish() { }
}

/// <summary>Pays and shows the next rank. Several that wait come one after the other.</summary>
public sealed class NewRankPopupState() : PopupState("NewRankPopupState")
{
    /// <summary>What could not be paid now is asked for again at the next visit, not at once and for ever.</summary>
    protected override async Task Show() =>
        DraylineBlackboard.HasRankRewardFailed = !await Managers.Player.NewRankModel.GetNewRank().SuppressThrow();
}

/// <summary>Tells a player who races without tuning what is affordable.</summary>
public sealed class AvailableUpgradePopupState() : PopupState("AvailableUpgradePopupState")
{
    CarComponentTypeEnum? _chosen;

    protected override async Task Show()
    {
        _chosen = null;
        var player = Managers.Player;
        var model = player.AvailableUpgradesModel;
        if (model.AvailableUpgrade.CurrentValue is not { } component || player.SelectedCarModel.CurrentValue is not { } truck)
            return;
        // The same level is never named twice.
        PlayerPreferencesSingleton.Instance.ShownAvailableUpgrades.Add(AvailableUpgradesModel.AvailableUpgradeHintKey(truck, component));
        model.CompletedRacesSinceLastAlert.Value = 0;
        if (await Managers.Dialogs.ShowCharacterQuestionWindow(new AvailableUpgradeMessage(component.ComponentType)))
            _chosen = component.ComponentType;
    }

    protected override void AfterFinish()
    {
        if (_chosen is { } component)
            MenuEventHelper.ShowUpgrades(component);
    }
}

/// <summary>Asks for a rating.</summary>
public sealed class RateSuggestionPopupState() : PopupState("RateSuggestionPopupState")
{
    protected override async Task Show()
    {
        Managers.Player.RateSuggestionModel.MarkShown();
        var window = Managers.Windows.Show<RateSuggestionWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(() => window.OnBackKey());
        await Platform.Loop.Until(() => !window.Alive() || !window.IsShowing);
    }
}
