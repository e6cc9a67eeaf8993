/*
 * Show fills the window for the given upgrades, opens it and returns a task that completes with
 * the player's answer. OnActivate lets the two buttons finish that task, and the back key finishes
 * it as a refusal.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI.Transitions;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Tells which upgrades have arrived; a single one can be looked at.</summary>
public sealed class UpgradesArrivedWindow : CharacterWindow
{
    readonly ConfirmationTaskBool _answer = new();
    UIButton _confirm = null!, _cancel = null!;
    Text _message = null!, _list = null!;

    public override bool DisableMultiTouchOnShow => false;

    /// <returns>Whether the player agreed.</returns>
    public Task<bool> Show(IReadOnlyList<(CarModel Truck, CarComponentTypeEnum Component)> upgrades, IWindowShowTransition? transition = null)
    {
        // Exactly one upgrade makes this a question with Yes and a cancel button. Any other count
        // shows a list with OK alone, and an empty list would show just its heading.
        var isSingle = upgrades.Count == 1;
        SetCharacter(Characters.Type.Chet);
        _confirm.Term = isSingle ? "Buttons/Yes" : "OK";
        _cancel.Object.ActiveSelf = isSingle;
        _message.Object.ActiveSelf = isSingle;
        _list.Object.ActiveSelf = !isSingle;
        if (isSingle)
            _message.Text = Translation.Text(
                "Windows/Message/ShowDeliveredUpgrade/Message", upgrades[0].Truck.CarName, Translation.Text(upgrades[0].Component.ToTranslationTerm()));
        else
            _list.Text = string.Join('\n', upgrades
                .Select(static upgrade => $"{upgrade.Truck.CarName} / {Translation.Text(upgrade.Component.ToTranslationTerm())}")
                .Prepend(Translation.Text("Windows/Message/ShowDeliveredUpgrade/List")));
        _manager.Show(this, transition, WindowPriority.Dialogs);
        return _answer.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        // In list form OK also answers true; with the cancel button hidden, the back key is what
        // answers false.
        OnClick(_confirm, () => _answer.Finish(true));
        OnClick(_cancel, () => _answer.Finish(false));
    }

    public override bool OnBackKey()
    {
        _answer.Finish(false);
        return true;
    }
}
