using Drayline.Config;
using Drayline.Economy;
using Drayline.UI;
using static Drayline.Core.Translation;

namespace Drayline.Customization;

/// <summary>What the player reads for a part, a paint, a decal or their price.</summary>
public static class LookNames
{
    public static string CategoryTerm(string key) => "Customization/" + key;

    public static string Of(CustomizablePart part, int variant) =>
        variant == 0 ? Text("Customization/Default") : $"{Text(CategoryTerm(part.ToString()))} {variant + 1}";

    public static string Of(CarPaintTypeEnum type) => Text(ProjectConstants.PaintCategoryTerm(type));

    public static string Of(PaintData paint) =>
        paint.HasOwnColour ? Text("Customization/PaintTypeCategory/Custom") : $"{Of(paint.PaintType)} {paint.ColorIndex + 1}";

    /// <summary>With the signs and the colours of its currencies.</summary>
    public static string Of(ItemCost price) => Join(price, TextMeshStyles.GoldStyle, TextMeshStyles.CashStyle);

    /// <summary>In the colour of the text round it, for a button that has the currency's.</summary>
    public static string OnButton(ItemCost price) => Join(price, static gold => $"<sprite=gold> {gold.Grouped()}", static cash => $"<sprite=cash> {cash.Grouped()}");

    public static string OfDecal(string? decalTextureId)
    {
        var catalogue = Managers.Player.CarDecalCategoriesModel;
        if (!catalogue.CarDecalModelDictionary.TryGetValue(decalTextureId ?? "", out var decal))
            return Text("Customization/Decal");
        var category = decal.DecalTextureInfo.CategoryId;
        // A name is spelled by several of the numbers and letters: these are called by the sign that they show, as in "letter_a".
        var name = category == "Numbers"
            ? decalTextureId!.Split('_')[^1].ToUpperInvariant()
            : $"{catalogue.CarDecalCategoryModelDictionary[category].CarDecalModelIds.TakeWhile(id => id != decalTextureId).Count() + 1}";
        return $"{Text(ProjectConstants.DecalCategoryTerm(category))} {name}";
    }

    static string Join(ItemCost price, Func<int, string> gold, Func<int, string> cash) =>
        price.Gold == 0 ? cash(price.Cash) : price.Cash == 0 ? gold(price.Gold) : $"{gold(price.Gold)} + {cash(price.Cash)}";
}
