using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI.Windows;
using Drayline.Utils.Extensions;

namespace Drayline.UI;

/// <summary>
/// Presents what the backend has already given, and waits until the player has taken every card. Before the backend is asked, the
/// top bar is told to keep what it shows; the flight of the rewards lets it count up.
/// </summary>
public abstract class AbstractChestOpener(IWindowManager windowManager)
{
    readonly IWindowManager _windowManager = windowManager;

    protected virtual WindowPriority WindowPriority => WindowPriority.AboveTopPanel;

    /// <summary>Who speaks; none leaves it to the last one who did.</summary>
    protected virtual Characters.Type? CharacterType => Characters.Type.Chet;

    protected T Window<T>() where T : Window => _windowManager.GetWindow<T>();

    /// <summary>What is shown before the cards.</summary>
    protected abstract IEnumerable<CharacterWindow> Introduction();

    /// <param name="changeClientModel">The rewards fly to the top bar.</param>
    /// <param name="selectNewTruck">The last of the new trucks becomes the selected one. The first two flags are for that only.</param>
    public virtual async Task Open(ChestContains chest, bool showHomeMenu, bool goToMainMenu, bool changeClientModel, bool selectNewTruck)
    {
        var trucks = chest.Trucks ?? [];
        foreach (var truck in trucks)
            Managers.Player.AddCar(truck, selectCar: false);
        var collect = await Present(chest, changeClientModel, whenShown: () =>
        {
            if (chest.Items is { Count: > 0 } parts)
                PartShelf.Change(parts, by: 1);
        });

        bool IsOnItsWay() => collect.Alive() && collect.IsFloatingCollectiblesInAnimation;
        if (chest.Items is { Count: > 0 } items)
            MarkAsNew([.. items], IsOnItsWay).RunLogged();
        if (trucks.Count == 0)
            return;
        using (GlobalWindowBlockerDisposable.SetBlock(_windowManager))
            await Platform.Loop.Until(() => !IsOnItsWay());
        Managers.Player.RateSuggestionModel.NewTruckObserveAtTheMoment.Value = true;
        if (selectNewTruck)
            MainEventsHelper.SelectTruck(trucks[^1].TUID, showHomeMenu, goToMainMenu, applyToProfile: true);
    }

    private protected async Task<CharacterChestCollectWindow> Present(ChestContains chest, bool fly, Action? whenShown = null)
    {
        var collect = Window<CharacterChestCollectWindow>();
        CharacterWindow[] introduction = [.. Introduction()];
        var hasCards = CharacterChestCollectWindow.HasCards(chest);
        CharacterWindow[] windows = hasCards ? [.. introduction, collect] : introduction;
        if (CharacterType is { } character)
            foreach (var window in windows)
                window.SetCharacter(character);

        var taken = hasCards ? collect.Collect(chest, fly) : Task.CompletedTask;
        try
        {
            if (windows.Length > 0)
                await new WindowsSequence(windows).Start(WindowPriority).SuppressThrow();
            whenShown?.Invoke();
            await taken;
        }
        finally
        {
            // Whatever failed: a window that nobody waits for would lock the screen.
            if (windows.Length > 0 && windows[^1] is { IsShowing: true } last)
                _windowManager.Hide(last);
        }
        // Even a flight of nothing lets the top bar go on.
        if (!hasCards && fly)
            Window<FloatingCollectibleWindow>().SetCollectible(chest.ToCollectibles(), _windowManager.MenuCanvas.Transform);
        return collect;
    }

    static async Task MarkAsNew(string[] items, Func<bool> isOnItsWay)
    {
        await Platform.Loop.Until(() => !isOnItsWay());
        foreach (var item in items)
            PlayerPreferencesSingleton.Instance.NewItems.Add(item);
    }
}
