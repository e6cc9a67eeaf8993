using Drayline.Core;
using Drayline.Server;
using Velmora.Engine;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

/// <summary>A test with one player on the home screen, who can close the game and come back.</summary>
public abstract class ShopPlayer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("shop").FullName;

    protected SoftwarePlayer Player { get; private set; } = null!;

    protected static LocalProductStore LocalStore => (LocalProductStore)Platform.ProductStore;
    protected static int Gold => Managers.Player.Gold.Value;
    protected static int Parts => Managers.Player.InventoryItemModels.Sum(static part => part.Count);
    protected static int Trucks => Managers.Player.Garages.Sum(static garage => garage.Cars.Count);

    public void Dispose()
    {
        Player?.Dispose();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected void Begin(CareerPoint point, bool isGreeted = false)
    {
        Player = Careers.Begin(point, folder, isGreeted: isGreeted);
        Player.Until(() => Player.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 60, "the garage");
        var preferences = PlayerPreferencesSingleton.Instance;
        preferences.NeverShowRateSuggestion.Value = preferences.NotifiedOfSecondGarage.Value = true;
        if (!isGreeted)
            Player.GoHome();
    }

    /// <summary>Presses it as soon as it can be reached and stands still.</summary>
    protected void Click(string path)
    {
        Until(path);
        Player.Wait(1);
        Player.Game.Click(path);
        Player.Wait(0.1);
    }

    protected void Until(string path) => Player.Until(() => Player.Game.Shows(path), atMost: 30, path);

    /// <summary>Return takes one card after the other.</summary>
    protected void TakeCards()
    {
        Player.Until(() => Player.Windows.Any(static window => window.Name is "CharacterChestCollectWindow"), atMost: 30, "the cards");
        while (Player.Game.Shows("CharacterChestCollectWindow"))
        {
            Player.Wait(1);
            Player.Key("Return");
            Player.Wait(0.1);
        }
    }

    /// <summary>The window's part that stands in the middle of the screen.</summary>
    protected void AssertPage(string page)
    {
        Until("ShopWindow");
        Player.Wait(1);
        var place = (RectTransform)Player.Game.Find("ShopWindow/" + page).Transform;
        Assert.InRange(place.RectIn(Managers.Windows.MenuCanvas.Transform).Centre.X, -2, 2);
    }

    /// <summary>At home again, the screen shows what the backend has, and nothing has gone wrong.</summary>
    protected void AssertAccounts()
    {
        Player.GoHome();
        Player.Wait(4);
        Player.GoHome();
        Assert.Equal(Account.Shown(), Account.OnTheServer(Player));
        Assert.Empty(Player.Faults);
    }

    /// <summary>Asks a developer's backend for something, and comes back as a player.</summary>
    protected void Arrange(Func<Task> ask)
    {
        Player.StartAgain(asDeveloper: true);
        Player.Until(() => Player.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 60, "the garage");
        Player.Game.Await(ask(), atMost: 300);
        Player.StartAgain();
        Player.GoHome();
    }

    protected void SetMoney(int cash, int gold) => Arrange(() => Backend.AdminProfileModifyCurrency(cash, gold));
}
