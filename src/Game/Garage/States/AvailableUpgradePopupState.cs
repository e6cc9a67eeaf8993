using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;

namespace Drayline.Core.States;

/// <summary>Tells a player who races without tuning what is affordable.</summary>
public sealed class AvailableUpgradePopupState() : PopupState("AvailableUpgradePopupState")
{
    CarComponentModel? _suggested;
    CarComponentTypeEnum? _chosen;

    protected override void _OnEnterInternal()
    {
        // Before the visit counts as disturbed: from then on no upgrade is due.
        _suggested = Managers.Player.AvailableUpgradesModel.AvailableUpgrade.CurrentValue;
        base._OnEnterInternal();
    }

    protected override async Task Show()
    {
        _chosen = null;
        var player = Managers.Player;
        var model = player.AvailableUpgradesModel;
        if (_suggested is not { } component || player.SelectedCarModel.CurrentValue is not { } truck)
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
