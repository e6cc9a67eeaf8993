using AWS;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Fills the tank for gold, or tells how long it takes by itself.</summary>
public sealed class NotEnoughFuelWindow : Window
{
    UIButton _buttonRefuelForGold = null!, _closeButton = null!;
    Localized _title = null!, _labelParamsRefuelForGoldRibbon = null!;

    static FuelConfigServerData Rules => ConfigManager.FuelConfig;
    static int Fuel => Managers.Profiles.Current?.Fuel.Count ?? 0;

    /// <summary>The window was opened by a state that is to be left with it. Set after showing the window.</summary>
    public bool UseReturnToPreviousState { get; set; }

    protected override void OnActivate()
    {
        base.OnActivate();
        UseReturnToPreviousState = true;
        _title.SetParameters(TextMeshStyles.GoldStyle(Rules.FuelRefuelGoldCost));
        _buttonRefuelForGold.Text = $"{Rules.FuelRefuelGoldCost}";
        _buttonRefuelForGold.OnClickAsObservable.Subscribe(_ => _RefuelForGold().Run(onError: error => Logger.LogException(error.Exception)))
            .AddTo(ActivateDisposables);
        _closeButton.OnClickAsObservable.Subscribe(_ => Exit()).AddTo(ActivateDisposables);
        _labelParamsRefuelForGoldRibbon.SetParameter("FuelCount", $"{Rules.FuelMax}");
        // The plus in the top bar opens the window at any time.
        Managers.Player.Fuel
            .Subscribe(fuel => _title.Term = fuel > 0 ? "Windows/NotEnoughFuel/ConfirmBuyText" : "Labels/OutOfFuel").AddTo(ActivateDisposables);
    }

    public override bool OnBackKey()
    {
        Exit();
        return true;
    }

    void Exit()
    {
        if (!IsShowing)
            return;
        if (UseReturnToPreviousState)
            CommonEventsHelper.ReturnToPreviousState();
        else
            _manager.Hide(this);
    }

    async Task _RefuelForGold()
    {
        if (!await Managers.Dialogs.ShowCharacterQuestionWindow(new ConfirmBuyMessage(Rules.FuelRefuelGoldCost), WindowPriority.Dialogs))
            return;
        UISounds.Play(SoundsEnum.ClickBuy);
        var missing = Managers.Currency.NotEnoughGoldToRefuel(Rules);
        if (missing > 0)
        {
            await Managers.Store.ShowNotEnoughWindowAsync(forGold: true, missing);
            if (Managers.Currency.NotEnoughGoldToRefuel(Rules) > 0)
            {
                Exit();
                return;
            }
        }
        var before = Fuel;
        // The bar counts up when the fuel flies there.
        var topPanel = _manager.GetWindow<TopPanel>();
        topPanel.SetIgnoreNextProfileChange();
        bool isFilled;
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            isFilled = await Backend.RefuelForGold().SuppressThrow();
        if (!isFilled || Fuel <= before)
            topPanel.PlayProfileChangedAnimation();
        if (isFilled && Fuel <= before)
            await Backend.BackendDelegates.HandleException(new BackendDesyncException(), Managers.Profiles.CancellationToken);
        else if (isFilled)
            await new RewardOpener(_manager).Open(new ChestContains { Fuel = Fuel - before }, false, false, true, true);
        Exit();
    }
}
