using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>Who signs the letters whose texts the game knows.</summary>
static class LetterSenders
{
    public static Characters.Type? Sender(this ILetter letter) => letter.TitleTerm switch
    {
        "Mail/Welcome" or "Mail/Repair" or "Mail/Wheel" => Characters.Type.Chet,
        "Mail/Gift" or "Mail/Update" => Characters.Type.Durir,
        "Mail/Prize" => Characters.Type.Seller,
        _ => null,
    };
}
