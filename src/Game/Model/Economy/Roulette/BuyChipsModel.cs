using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.MVVM.Models;

/// <summary>A pack of chips for gold.</summary>
public interface IBuyChipsModel
{
    int ChipsAmount { get; }
    int GoldCost { get; }

    /// <returns>None when the gold is not enough. It fails when the backend gives no answer.</returns>
    Task<ChestContains?> BuyChipsAsync();
}

public sealed class BuyChipsModel(int chipsAmount, int goldCost) : IBuyChipsModel
{
    public int ChipsAmount => chipsAmount;
    public int GoldCost => goldCost;

    public async Task<ChestContains?> BuyChipsAsync()
    {
        if (!Managers.Currency.IsEnoughGoldToBuyChips(goldCost))
            return null;
        await Backend.RouletteBuyChips(chipsAmount);
        return new ChestContains { RouletteChipsGetter = () => chipsAmount };
    }
}
