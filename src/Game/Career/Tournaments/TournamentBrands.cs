using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

public static class TournamentBrands
{
    /// <summary>The signs of the brands that may enter, as far as they have one.</summary>
    public static List<Sprite> Logos(TierTournamentModel tournament) =>
        [.. tournament.Brands.Select(static brand => Platform.Ui.FindSprite("brands/" + brand)).OfType<Sprite>()];
}
